/*
 * Turns one glTF animation into an AnimationClip. Each channel becomes a track that finds its node
 * by name, with times from the sampler's input and values from its output. Values are mirrored as
 * they are read, like the meshes, and widened to Vector4 so that rotations, positions and scales
 * fit the same kind of track.
 */
using System.Text.Json;
using Engine.Animation;

namespace Engine.Rendering.Import;

/// <summary>Reads a glTF animation with linear keys. Its extras give "loop", "speed" and "events".</summary>
internal static class ClipReader
{
    public static AnimationClip Read(GlbFile file, JsonElement animation, ModelNode[] nodes)
    {
        var samplers = animation.List("samplers");
        var extras = animation.Member("extras");
        var tracks = new List<ClipTrack>();
        foreach (var channel in animation.List("channels"))
        {
            var target = channel.Member("target");
            var sampler = samplers[channel.Int("sampler")];
            // A sampler that names no interpolation reads as "", which in glTF means linear.
            if (sampler.Text("interpolation") is not ("" or "LINEAR"))
            {
                throw new InvalidDataException($"The clip \"{animation.Text("name")}\" has keys that are not linear; bake it.");
            }

            var output = sampler.Int("output");
            // A scale has no direction, so it isn't mirrored. Other paths, such as "weights", give
            // no values, and the channel is left out below.
            var (kind, values) = target.Text("path") switch
            {
                "rotation" => (TrackKind.Rotation,
                    Array.ConvertAll(file.Values<Quaternion>(output).ToArray(), key => Mirror.Of(key).AsVector4())),
                "translation" =>
                    (TrackKind.Position, Array.ConvertAll(file.Values<Vector3>(output).ToArray(), key => Mirror.Of(key).AsVector4())),
                "scale" => (TrackKind.Scale, Array.ConvertAll(file.Values<Vector3>(output).ToArray(), key => key.AsVector4())),
                _ => (default, []),
            };
            if (values.Length > 0)
            {
                // The channel gives a node's index, so the nodes must stand in the file's own
                // order.
                tracks.Add(new ClipTrack(nodes[target.Int("node")].Name, kind, file.Numbers(sampler.Int("input")), values));
            }
        }

        // Without extras the clip doesn't loop, its speed is 0 and it has no events. Events are
        // sorted by time, whatever their order in the file.
        return new AnimationClip([.. tracks])
        {
            Name = animation.Text("name"),
            Loops = extras.Flag("loop"),
            Speed = extras.Number("speed"),
            Events = [.. extras.List("events").Select(item => new ClipEvent(item.Number("time"), item.Text("call"))).OrderBy(e => e.Time)],
        };
    }
}
