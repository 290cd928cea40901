/*
 * Photographs a timeline shot by shot and lays the pictures out on PNG sheets. Save finds the
 * shots from the camera cues, picks the moments within each and splits them into pages; SavePage
 * draws one page and asks Take for each picture. Take plays the game itself up to the moment, so
 * the scene must already be spawned and active. The camera's viewport is set once in Save, and the
 * cell size is derived from it.
 */
using Engine.Numerics;
using Engine.Rendering;
using Engine.Testing.Journeys;
using Engine.Text;
using Engine.Timelines;
using Engine.Timelines.Tracks;
using SkiaSharp;

namespace Rig.Staging;

/// <summary>Sheets of pictures of a timeline, each cut to the part of the screen that the 3D view has in the game.</summary>
internal sealed class Storyboard(JourneyRun run, TimelineDirector director, Camera camera, bool isHome)
{
    private const int Columns = 7;
    private const int Rows = 6;
    private const int Gap = 4;

    /// <summary>A single picture is taken late in its shot, when people have done what they came for.</summary>
    private const float SingleAt = 0.7f;

    /// <summary>
    /// Lower edge of the 3D view as a share of the screen's height: the view starts a quarter of
    /// the way up at home, and halfway up elsewhere.
    /// </summary>
    private float ViewBottom => isHome ? 0.25f : 0.5f;

    /// <summary>Shots that begin outside this stretch are left out.</summary>
    public (float From, float To) Part { get; init; } = (0f, float.MaxValue);

    public void Save(TimelineAsset timeline, string name, int picturesPerShot)
    {
        camera.Viewport = new Rect(0f, ViewBottom, 1f, 1f);
        // The added 0 makes a shot of whatever comes before the first cue, and of a timeline
        // without cues. Distinct drops it again when a cue starts at 0.
        var starts = timeline.AllTracks
            .OfType<CameraTrack>()
            .SelectMany(track => track.Cues)
            .Select(shot => shot.At)
            .Append(0f)
            .Distinct()
            .Order()
            .ToList();
        // A shot lasts until the next start, the last one until the timeline ends. A shot from 0
        // to 4 with three pictures is taken at 0.2, 2 and 3.8, clear of both cuts; with one
        // picture, at 2.8.
        var moments = (
            from shot in starts.Zip(starts.Skip(1).Append((float)timeline.Duration))
            where shot.First >= Part.From && shot.First < Part.To
            from number in Enumerable.Range(0, picturesPerShot)
            let share = picturesPerShot == 1 ? SingleAt : float.Lerp(0.05f, 0.95f, number / (picturesPerShot - 1f))
            select (Start: shot.First, Time: float.Lerp(shot.First, shot.Second, share))).ToList();

        // A row holds whole shots only: three pictures per shot give 6 columns, two also give 6,
        // and eight give 8, beyond the usual 7. picturesPerShot must be at least 1, as it is a
        // divisor.
        var columns = Math.Max(1, Columns / picturesPerShot) * picturesPerShot;
        foreach (var (page, shots) in moments.Chunk(columns * Rows).Index())
        {
            // The first page keeps the bare name; the second ends in "-2".
            SavePage(timeline, shots, Math.Min(shots.Length, columns), page == 0 ? name : $"{name}-{page + 1}");
        }
    }

    private void SavePage(TimelineAsset timeline, (float Start, float Time)[] moments, int columns, string name)
    {
        var (width, height) = ((int)camera.PixelRect.Width + Gap, (int)camera.PixelRect.Height + Gap);
        // Rows are rounded up: 8 pictures in 6 columns need 2 rows.
        using var sheet = new SKBitmap(columns * width, (moments.Length + columns - 1) / columns * height);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(SKColors.Black);
        foreach (var (index, (start, time)) in moments.Index())
        {
            using var picture = Take(timeline, start, time);
            var cell = SKRect.Create(index % columns * width, index / columns * height, width - Gap, height - Gap);
            using var image = SKImage.FromBitmap(picture);
            // The source rectangle starts at the screenshot's top left corner and has the size of
            // the view, which cuts off the screen below it.
            canvas.DrawImage(image, SKRect.Create(cell.Size), cell, SKSamplingOptions.Default);
        }

        // The journey knows where its pictures go; the sheet takes the place of this one.
        var path = run.Picture(name);
        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, png.ToArray());
        run.Output.WriteLine(path);
    }

    private SKBitmap Take(TimelineAsset timeline, float start, float time)
    {
        // Only the start of a stretch is compared, so its line stays as the caption after the
        // stretch has ended, until a later one begins.
        var beat = timeline.AllTracks
            .OfType<BeatTrack>()
            .SelectMany(track => track.Stretches)
            .LastOrDefault(stretch => stretch.Start <= time);
        // The time is shown only where no beat with an entry applies, such as "2.8 s".
        var clock = beat?.Beat.Entry is null ? FormattableString.Invariant($"{time:0.0} s  ") : "";
        run.Game.Find<Label>("Caption").Text = RichText.Escape(clock + beat?.Beat.Line);
        // Each picture replays its shot from the cut instead of jumping to the moment, so what the
        // shot sets going has run by then.
        director.Play(timeline, start);
        run.Game.Wait(time - start);
        return run.Game.Screenshot();
    }
}
