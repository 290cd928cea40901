/*
 * Turns snippets of XML into a playable timeline: Direct mounts an asset and a template that
 * refers to it, clones the template and returns its director, and At finds the objects afterwards,
 * hidden ones included.
 */
using Engine.Loading;
using Engine.Objects;
using Engine.Tests.Tweening;
using Engine.Timelines;

namespace Engine.Tests.Timelines;

public abstract class TimelineTest : MotionTest
{
    protected static Placement At(string path) => Finder.Named(path, inactive: true).First().Placement;

    /// <summary>Builds the objects beside a director that holds the tracks, and leaves it stopped.</summary>
    protected TimelineDirector Direct(string objects, string tracks, string settings = "")
    {
        Mount(
            ("test/clip.xml", $"<asset type='TimelineAsset' {settings}>{tracks}</asset>"),
            ("test/day.xml", $"<template><object name='Day'><object name='Director'><TimelineDirector asset='test/clip'/></object>{objects}</object></template>"));
        var day = Things.Clone(Assets.Require<SceneObject>("test/day"));
        // Fails here if loading logged anything, so later messages come from playing.
        Assert.Empty(Log);
        return day.InChildren<TimelineDirector>()!;
    }
}
