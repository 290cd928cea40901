/*
 * Tests the endless street in which the hero walks while a conversation goes on, from the object
 * pool beneath it to ten minutes of play. InTheStreet plays a day until the first sections exist;
 * the street needs about another second to settle, which is why many tests wait before they look.
 * The hero walks along +X, and sections are added ahead and taken away behind him, so the tests
 * can move him forward to make the street grow. AssertNoStreet states what must hold once a day
 * has left it.
 */
using Buildings;
using Engine.Conversations;
using Engine.Documents;
using Engine.Objects;
using Engine.Rendering;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Tests.Support;

namespace Game.Tests.Cutscenes;

public sealed class StreetTests
{
    private const float SectionLength = 40f;

    /// <summary>Where a section's houses begin and end, from its root.</summary>
    private const float Rear = -24f;

    /// <summary>
    /// From -24 to 16 is 40, the same as the distance between two roots, so neighbouring sections
    /// meet without a gap.
    /// </summary>
    private const float Front = 16f;

    /// <summary>No shot sees further along the street than this.</summary>
    private const float InView = 15f;

    /// <summary>
    /// Looked up anew at each use, so that after a change of day the tests see the street that is
    /// current and not an earlier one.
    /// </summary>
    private static WalkingSimulator Street => ScriptRegistry.Current.walkingSimulator;

    private static Placement Hero => Street.player.Placement;

    private static float Cover => ScriptRegistry.Panel(PanelId.ScreenFade).canvasGroup.Opacity;

    [Fact]
    public void APoolUsesFreeCopiesFirstAndGrowsOnlyWhenAllAreOut()
    {
        using var game = Engine.Testing.GameHarness.StartScene("""<scene><object name="Pool"/><object name="Template"/></scene>""");
        var parent = game.Find<Placement>("Pool");
        var pool = new ObjectPool<Placement>(game.Find<Placement>("Template"), 3, parent);

        // Three copies are made in advance, so taking three adds no children to the parent.
        var taken = Enumerable.Range(0, 3).Select(i => pool.Get(Vector3.UnitX * i, Quaternion.Identity)).ToList();
        Assert.Equal(3, parent.Children.Count);
        pool.ReturnToPool(taken[1]);
        // A returned copy must be used before a new one is made, and be moved to the place asked
        // for now.
        Assert.Same(taken[1], pool.Get(Vector3.UnitZ, Quaternion.Identity));
        Assert.Equal(Vector3.UnitZ, taken[1].Position);
        // All three are out again, so this request has to make a fourth copy.
        Assert.DoesNotContain(pool.Get(Vector3.Zero, Quaternion.Identity), taken);
        Assert.Equal(4, parent.Children.Count);

        // Clearing also covers copies that have not been returned; a frame is run before the
        // parent is looked at.
        pool.Clear();
        game.Step();
        Assert.Empty(parent.Children);
    }

    /// <summary>
    /// Time is shared equally among the legs, not by their length. The legs here are 1 and 10 long,
    /// so at 0.75 the walker is halfway through the second: 1 + 5 = 6.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f)]
    [InlineData(0.25f, 0.5f)]
    [InlineData(0.5f, 1f)]
    [InlineData(0.75f, 6f)]
    [InlineData(1f, 11f)]
    public void EveryLegOfAWalkTakesTheSameTime(float share, float x) =>
        Assert.Equal(x, InteractibleBuilding.GetPositionAlongPath([Vector3.Zero, Vector3.UnitX, Vector3.UnitX * 11f], share).X, 3);

    [Fact]
    public void TheStreetSettlesGrowsAndStartsAfresh()
    {
        using var play = Playthrough.AtHome(day: 3);
        var starts = 0;
        Street.OnInitialized += () => starts++;
        Street.initialSectionCount = 5;
        Street.Initialize();
        // The repeated call may only be logged. It is refused although isInitialized is still
        // false at this point, so that flag alone does not tell whether the street has been
        // started.
        Street.Initialize();
        Assert.Equal((1, 5, 1), (starts, Street.activeSections.Count, play.Logged("already initialized")));
        Assert.Equal(5 * SectionLength, Street.endPointTransform.Position.X);
        Assert.False(Street.isInitialized);

        play.Game.Wait(1.1);
        Assert.True(Street.isInitialized && Street.playerPosSet);
        var last = Street.activeSections[^1];
        // Stepping into the last section makes it the first of two: the ones behind go and one is
        // added ahead. It stays at 160, and the end moves on from 200 to 240.
        Hero.Position = last.Placement.Position + Vector3.UnitX;
        play.Game.Step(2);
        Assert.Equal((2, last, 4 * SectionLength), (Street.activeSections.Count, Street.activeSections[0], last.Placement.Position.X));
        Assert.Equal(6 * SectionLength, Street.endPointTransform.Position.X);

        Street.Exit();
        play.Game.Wait(1.1);
        Assert.False(Street.isInitialized || Hero.Owner.ActiveSelf || LevelManager.Current.MainCamera.ActiveSelf);
        Assert.Empty(Street.activeSections);

        // Starting again takes the hero back to x = 0 but leaves his z alone, both at once and
        // after the street has settled.
        Hero.Position = Hero.Position with { Z = 0.2f };
        Street.Initialize();
        Assert.Equal(new Vector3(0f, 0f, 0.2f), Hero.Position);
        play.Game.Wait(1.1);
        Assert.Equal(0.2f, Hero.Position.Z);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void TenMinutesOfWalkingShowNoGapNoCoverAndNoGrowth()
    {
        using var play = InTheStreet(day: 3);
        var (visits, kinds) = (0, new HashSet<string>());
        InteractibleBuilding.OnEnterBuilding += _ => visits++;
        // The first minute lets pools and caches fill, so that growth measured after it is growth
        // that would go on.
        play.Game.Wait(60);
        var (objects, bytes) = (CountObjects(), GC.GetTotalMemory(forceFullCollection: true));

        for (var until = play.Game.Loop.Elapsed + 540; play.Game.Loop.Elapsed < until; play.Game.Step(5))
        {
            var (first, second) = (Street.activeSections[0].Placement.Position.X, Street.activeSections[1].Placement.Position.X);
            Assert.Equal(first + SectionLength, second);
            // With 15 units in view on either side, he may be from 9 behind the first root to 41
            // ahead of it. Outside that range a shot could see past the houses.
            Assert.InRange(Hero.Position.X, first + Rear + InView, second + Front - InView);
            Assert.InRange(Cameras.Main!.WorldToViewport(Hero.Position + Vector3.UnitY).X, 0.1f, 0.9f);
            Assert.Equal(0f, Cover);
            kinds.Add(Street.activeSections[0].Name);
        }

        // Without a visit and several kinds of section, the checks in the loop would have covered
        // too little of the street.
        Assert.True(visits > 0 && kinds.Count >= 4, $"{visits} visits, {kinds.Count} kinds");
        Assert.Equal(objects, CountObjects());
        // Shrinking is allowed without limit; only growth of a megabyte or more fails. Both
        // readings force a collection, so garbage does not count.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - bytes, long.MinValue, 1_000_000);
        play.Player.PlayToCard();
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void AConversationThatMovesOnInTheShopLeavesTheHeroOnThePavement()
    {
        using var play = InTheStreet(day: 3);
        play.Game.Wait(1.1);
        // Which section comes next is not fixed, so the hero is moved on until a building that can
        // be entered is first. The limit turns a street without one into a failure instead of an
        // endless loop.
        for (var tries = 0; Street.activeSections[0] is not InteractibleBuilding; tries++)
        {
            Assert.True(tries < 100);
            Hero.Position = Street.activeSections[^1].Placement.Position + Vector3.UnitX;
            play.Game.Step(2);
        }

        // The pavement is at z = 0, so past 2 he is on his way into the shop: its camera is live,
        // the way in stands open and the way out is still shut.
        play.Game.StepUntil(() => Hero.Position.Z > 2f);
        Assert.Equal("ShopLens", VirtualCamera.Live?.Name);
        Assert.InRange(MathF.Abs(Hinge("DoorIn")), 60f, 120f);
        Assert.Equal(0f, Hinge("DoorOut"), 1f);
        // The conversation ends the street while he may still be inside, so his walk and the
        // shop's camera have to be broken off cleanly.
        play.Player.PlayUntil(() => Street.activeSections.Count == 0);

        Assert.Equal(0f, Hero.Position.Z, 3);
        Assert.Equal(1f, Hero.Forward.X, 2);
        Assert.NotEqual("ShopLens", VirtualCamera.Live?.Name);
        Assert.Empty(play.Game.Errors);

        // Brings the angle into the range from -180 to 180, so that 350 reads as -10 and a door
        // counts as shut from either side.
        float Hinge(string door) => (play.Game.Find($"{door}/Leaf").Placement.LocalEuler.Y + 180f) % 360f - 180f;
    }

    [Theory]
    [InlineData("card")]
    [InlineData("replay")]
    [InlineData("other day")]
    public void ADayLeftInTheStreetTakesItAwayAndTheNextWalkStartsWell(string way)
    {
        using var play = InTheStreet(day: 3);
        play.Game.Wait(3);
        // No conversation may carry the story on while the day is being left in one of the three
        // ways.
        Dialogue.StopAll();
        switch (way)
        {
            case "card":
                LevelManager.Current.Today.ShowDayCompleteScreen();
                play.Player.WaitUntil(() => Rig.Playing.Player.IsAtCard);
                // The street must already be gone behind the card, before the next day is asked
                // for.
                AssertNoStreet();
                play.Player.GoToNextDay();
                break;
            case "replay":
                LevelManager.Current.Today.OnRVComplete();
                break;
            default:
                play.Player.JumpToDay(4);
                break;
        }

        AssertNoStreet();
        play.Player.BeginDay();
        play.Player.PlayUntil(() => Street.activeSections.Count > 0);
        play.Game.Wait(2);
        Assert.Equal(("StreetLens", 0f), (VirtualCamera.Live?.Name, Cover));
        // He has walked for about two seconds from x = 0. A position kept from the first walk
        // would be outside this range.
        Assert.InRange(Hero.Position.X, 1f, 3f);
        // A street still marked as started would refuse to begin again and log this.
        Assert.Equal(0, play.Logged("already initialized"));
        Assert.Empty(play.Game.Errors);
    }

    [Theory]
    [InlineData(3, "CAUCASIAN", "PaleInCoat")]
    [InlineData(4, "AFRICAN", "Dark")]
    public void TheChosenBodyWalksAndTakesOutItsPhone(int day, string type, string body)
    {
        // The choice is stored through arrange, before the day is played, because the body is
        // picked from it.
        using var play = InTheStreet(day, () => PlayerPrefsTracked.SetString(HeroKeys.SelectedCharacter, type));
        var shown = Assert.Single(Hero.Children, child => child.Owner.ActiveSelf && child.Owner.InChildren<MeshRenderer>() is not null);
        Assert.Equal(body, shown.Name);

        var phone = Street.player.attachmentHandler.GetAttachment("phone")!.item!;
        Street.player.ToggleUseMobile(1);
        // The phone must be inside the body that shows; on the hidden one it would not be seen.
        Assert.True(phone.ActiveInTree && phone.Placement.IsWithin(shown));
        Street.player.ToggleUseMobile(0);
        Assert.False(phone.ActiveInTree);
        CallAsADayFileDoes(new() { argumentMode = "6", argumentBool = true });
        Assert.True(phone.ActiveInTree);
        // Mode 6 passes the bool, so the 1 in argumentInt must have no effect.
        CallAsADayFileDoes(new() { argumentMode = "6", argumentBool = false, argumentInt = 1 });
        Assert.False(phone.ActiveInTree);
        // Mode 3 passes the number, and 2 shows the phone just as 1 does.
        CallAsADayFileDoes(new() { argumentMode = "3", argumentInt = 2 });
        Assert.True(phone.ActiveInTree);

        var director = LevelManager.Current.Today.Owner.Require<StreetScene>().director;
        Assert.Empty(director.Check(director.Asset!));
        Assert.Empty(play.Game.Errors);
    }

    /// <summary>
    /// Fills in the target and restores the call through DialogueHelper, so the test takes the
    /// route of a stored call, including the choice of the overload by its argument, instead of
    /// calling the method directly.
    /// </summary>
    private static void CallAsADayFileDoes(ExportedPersistentCall call)
    {
        call.targetType = "SceneEvents_SO";
        call.targetName = "SceneEvents";
        call.methodName = "ToggleUseMobile";
        var calls = new BoundEvent();
        DialogueHelper.RestorePersistentCalls(calls, [call]);
        calls.Invoke();
    }

    /// <summary>
    /// Returns as soon as sections exist, which is before the street has settled. The caller has to
    /// dispose of the playthrough.
    /// </summary>
    private static Playthrough InTheStreet(int day, Action? arrange = null)
    {
        var play = Playthrough.AtHome(day, arrange: arrange);
        play.Player.PlayUntil(() => Street.activeSections.Count > 0);
        return play;
    }

    /// <summary>
    /// Inactive objects count too, so copies waiting in a pool are included and a pool that keeps
    /// growing shows up.
    /// </summary>
    private static int CountObjects() => Scenes.All.SelectMany(scene => scene.Roots).Sum(root => root.Walk(inactive: true).Count());

    private static void AssertNoStreet()
    {
        Assert.Empty(Street.activeSections);
        Assert.False(Hero.Owner.ActiveSelf || Street.surroundings!.ActiveSelf || VirtualCamera.Live?.Name == "StreetLens");
    }
}
