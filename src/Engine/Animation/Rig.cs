using System.Runtime.InteropServices;

namespace Engine.Animation;

/// <summary>Mixes clips into the nodes under one object. Weight that is missing to 1 goes to the pose in which a node was found.</summary>
internal sealed class Rig(Placement root)
{
    private readonly Dictionary<AnimationClip, int[]> _bindings = [];
    private readonly List<Channel> _channels = [];
    private int _boundVersion;

    public void Add(AnimationClip clip, float clipTime, float weight)
    {
        if (weight <= 0f)
        {
            return;
        }

        if (_boundVersion != root.TreeVersion)
        {
            Unbind();
        }

        if (!_bindings.TryGetValue(clip, out var binding))
        {
            _bindings[clip] = binding = [.. clip.Tracks.Select(Bind)];
        }

        var channels = CollectionsMarshal.AsSpan(_channels);
        for (var i = 0; i < binding.Length; i++)
        {
            if (binding[i] >= 0)
            {
                channels[binding[i]].Add(clip.Tracks[i].At(clipTime), weight);
            }
        }
    }

    /// <summary>Writes what was added since the last call. Nodes that no clip moved keep what they have.</summary>
    public void Apply()
    {
        foreach (ref var channel in CollectionsMarshal.AsSpan(_channels))
        {
            channel.Write();
        }
    }

    // A node may have gone, or a missing one come. Those that stay keep their channels, and so the pose in which they were found.
    private void Unbind()
    {
        _boundVersion = root.TreeVersion;
        _bindings.Clear();
        _channels.RemoveAll(channel => channel.Node.IsMarked || !channel.Node.IsWithin(root));
    }

    private int Bind(ClipTrack track)
    {
        var known = _channels.FindIndex(channel => channel.Kind == track.Kind && channel.Node.Name == track.Node);
        if (known >= 0 || root.FindBelow(track.Node) is not { } node)
        {
            return known;
        }

        _channels.Add(new Channel(node, track.Kind));
        return _channels.Count - 1;
    }

    private struct Channel(Placement node, TrackKind kind)
    {
        private readonly Vector4 _rest = kind switch
        {
            TrackKind.Position => node.LocalPosition.AsVector4(),
            TrackKind.Rotation => node.LocalRotation.AsVector4(),
            _ => node.LocalScale.AsVector4(),
        };

        private Vector4 _sum;
        private float _weight;

        public readonly Placement Node => node;

        public readonly TrackKind Kind => kind;

        public void Add(Vector4 value, float weight)
        {
            // A quaternion and its negative are the same turn; only those on one side can be averaged.
            _sum += value * (kind == TrackKind.Rotation && Vector4.Dot(_sum, value) < 0f ? -weight : weight);
            _weight += weight;
        }

        public void Write()
        {
            if (_weight == 0f)
            {
                return;
            }

            Add(_rest, MathF.Max(0f, 1f - _weight));
            var value = _sum / _weight;
            _sum = default;
            _weight = 0f;
            switch (kind)
            {
                case TrackKind.Position:
                    node.LocalPosition = value.AsVector3();
                    break;
                case TrackKind.Rotation:
                    node.LocalRotation = Quaternion.Normalize(value.AsQuaternion());
                    break;
                default:
                    node.LocalScale = value.AsVector3();
                    break;
            }
        }
    }
}
