/*
 * Plays the whole game from the home screen and checks that buying, wearing and being given
 * clothes keep three things in step: what the hero has on, what the preferences hold and how many
 * gems are left. A test starts a playthrough with a chosen balance or record, acts through the
 * closet manager, the hero's customizer or taps on the interface, and then reads the results. The
 * shared properties look up the manager, the counter and the hero anew at each use, so they also
 * find the objects of a restarted game. Items are compared by id, while the saved indices are
 * positions.
 */
using Engine.Inputs;
using Engine.Loading;
using Engine.Objects;
using Engine.Rendering;
using Game.Base.Saves;
using Game.Character.Outfits;
using Game.DayPlay.Hooks;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Tests.Support;

namespace Game.Tests.Character.Activities;

public sealed class ClosetTests
{
    private const int Raincoat = 1;
    private const int Velvet = 7;
    private const int Gift = 8;
    private const int Beanie = 10;

    private static CharacterCustomizerManager Closet => CharacterCustomizerManager.Instance!; // The main scene has one.

    private static int Gems => Counters.Of(StatId.Gems).currentValue;

    /// <summary>
    /// Fails the test when the search finds no hero or more than one.
    /// </summary>
    private static CharacterCustomizerController HeroAtHome => Assert.Single(Finder.All<CharacterCustomizerController>());

    /// <summary>
    /// The number of frames decides how far the purchase has got when the game is killed. Early on
    /// either result is accepted, as long as outfit and gems agree.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(90)]
    public void A_double_tap_and_a_kill_leave_the_outfit_and_its_price_together(int framesBeforeKill)
    {
        using var play = AtHome(gems: 25);
        play.Game.Wait(2);

        Closet.BuyButtonClick(Raincoat);
        Closet.BuyButtonClick(Raincoat);
        play.Game.Step(framesBeforeKill);
        play.Game.Restart(kill: true);
        play.Player.ReachHome();

        var isOwned = Closet.clothPurchaseSaveData.IsPurchased(Raincoat);
        // After 90 frames the purchase must have survived the kill; with 0 or 1 it may be lost.
        Assert.True(isOwned || framesBeforeKill < 90);
        // One charge of 10 turns 25 gems into 15, and a second one for the double tap would leave
        // 5. Without the purchase all 25 are there and he wears outfit 0, his own clothes.
        Assert.Equal(isOwned ? (15, Raincoat) : (25, 0), (Gems, HeroAtHome.Wearing(ClothType.Outfit)?.id));
    }

    [Fact]
    public void A_hat_is_worn_with_the_outfit_until_he_goes_back_to_his_own_clothes()
    {
        // Both items cost 10, so 20 gems are just enough and end at 0.
        using var play = AtHome(gems: 20);

        Closet.BuyButtonClick(Raincoat);
        Closet.BuyButtonClick(Beanie);

        Assert.Equal((0, Raincoat, Beanie), (Gems, HeroAtHome.Wearing(ClothType.Outfit)?.id, HeroAtHome.Wearing(ClothType.Hat)?.id));
        // Compares the whole text, so the field names, their order and the absence of items he
        // does not own all belong to the saved format.
        Assert.Equal(
            """{"uploadClothDetails":[{"id":1,"isUnlocked":false,"isPurchased":true,"isSelected":true},"""
            + """{"id":10,"isUnlocked":false,"isPurchased":true,"isSelected":true}]}""",
            PlayerPrefsTracked.GetString(CharacterCustomizerManager.OutfitData));

        Closet.WearOwnClothes();
        // His own clothes count as outfit 0, but there is no such item for a bare head, hence
        // null.
        Assert.Equal((0, null), (HeroAtHome.Wearing(ClothType.Outfit)?.id, HeroAtHome.Wearing(ClothType.Hat)?.id));
        Assert.DoesNotContain(Closet.database.clothingItems, item => item.isSelected);
    }

    [Fact]
    public void Documents_dress_him_by_position_and_a_preview_is_not_kept()
    {
        using var play = AtHome(gems: 0);

        HeroAtHome.GetNewCloth();
        HeroAtHome.SelectHat(1);
        HeroAtHome.SelectOutfitPickUp(3);

        // Id and position differ: hat position 1 is id 10, and pick-up 3 is id 3 but is saved as
        // index 2.
        Assert.Equal((3, Beanie), (HeroAtHome.Wearing(ClothType.Outfit)?.id, HeroAtHome.Wearing(ClothType.Hat)?.id));
        Assert.Equal((2, 1), (PlayerPrefsTracked.GetInt("custom.outfit.index"), PlayerPrefsTracked.GetInt("custom.hat.index")));

        HeroAtHome.SelectOutfitById(Velvet);
        // The beanie is a hat, so asking for it as an outfit is logged once and leaves the velvet
        // outfit on.
        HeroAtHome.SelectOutfitById(Beanie);
        Assert.Equal((Velvet, 1), (HeroAtHome.Wearing(ClothType.Outfit)?.id, play.Logged($"SelectOutfitById({Beanie}) -- no outfit")));
    }

    [Fact]
    public void In_bed_he_has_his_own_clothes_on_and_gets_up_in_what_he_chose()
    {
        using var play = AtHome(gems: 20);
        Closet.BuyButtonClick(Raincoat);
        Closet.BuyButtonClick(Beanie);

        // Wearing tells what is on the body now and changes in bed, so the choice has to be
        // remembered apart from it to come back when he gets up.
        HeroAtHome.SetInBed(true);
        Assert.Equal((0, null), (HeroAtHome.Wearing(ClothType.Outfit)?.id, HeroAtHome.Wearing(ClothType.Hat)?.id));

        HeroAtHome.SetInBed(false);
        Assert.Equal((Raincoat, Beanie), (HeroAtHome.Wearing(ClothType.Outfit)?.id, HeroAtHome.Wearing(ClothType.Hat)?.id));
    }

    /// <summary>
    /// An asterisk marks a locked card. An unreadable record counts as no purchases, and null
    /// entries or the unknown id 99 are passed over. Item 8 is listed only once a purchase of it is
    /// recorded. Items 6 and 7 stay at the end even when completion or a purchase has taken their
    /// lock away.
    /// </summary>
    [Theory]
    [InlineData("{ not json", 0, "1 2 3 4 5 9 10 6* 7*")]
    [InlineData("""{"uploadClothDetails":null}""", 1, "1 2 3 4 5 9 10 6 7")]
    [InlineData("""{"uploadClothDetails":[null,{"id":8,"isPurchased":false},{"id":8,"isPurchased":true},{"id":99}]}""", 0,
        "1 2 3 4 5 8 9 10 6* 7*")]
    [InlineData("""{"uploadClothDetails":[{"id":7,"isPurchased":true}]}""", 0, "1 2 3 4 5 9 10 6* 7")]
    public void The_list_of_day_8_follows_the_record_with_what_is_locked_last(string record, int completed, string expected)
    {
        using var play = Playthrough.AtHome(8, arrange: () => PlayerPrefsTracked.SetString(CharacterCustomizerManager.OutfitData, record));
        // Set after the home screen is reached but before the tap, so the list has to take it into
        // account when the closet opens.
        RuravPlayerPrefs.SetInt(SaveKey.RuravCompleted, completed);

        play.Tap("Closet/Press");
        play.Game.Step();

        var cards = Finder.All<OutfitButtonUI>().Select(card => $"{card.id}{(card.lockButton.ActiveSelf ? "*" : "")}");
        Assert.Equal(expected, string.Join(' ', cards));
    }

    [Fact]
    public void A_gift_is_new_once_and_is_worn_though_the_closet_was_never_opened()
    {
        using var play = AtHome(gems: 0);

        // A grant returns true only when it brings something new. The repeated gift and the id
        // that the catalogue lacks both give false, but the latter is logged as well.
        Assert.True(Closet.GrantOutfit(Gift, equip: true));
        Assert.False(Closet.GrantOutfit(Gift, equip: true));
        Assert.Equal(Gift, HeroAtHome.Wearing(ClothType.Outfit)?.id);
        Assert.False(Closet.GrantOutfit(77, equip: true));
        Assert.Equal(1, play.Logged("GrantOutfit(77) -- no clothing item"));
    }

    [Fact]
    public void The_clothes_follow_the_other_body_with_its_bones_and_its_skin()
    {
        // Index 99 is past the end of the outfits; the hero is expected to end up in outfit 8,
        // with 8 written back as the index.
        using var play = Playthrough.AtHome(8, arrange: () => PlayerPrefsTracked.SetInt("custom.outfit.index", 99));
        play.Tap("Closet/Press");
        play.Tap("ChooseHero");
        play.Tap("CaucasianButton");

        var wearer = play.Game.Find<CharacterCustomizerController>("Stand/Model");
        var mesh = wearer.Owner.InChildren<OutfitSkinMeshs>()!.Owner.InChildren<SkinnedRenderer>()!; // He is dressed.
        Assert.Equal((Gift, Gift), (wearer.Wearing(ClothType.Outfit)?.id, PlayerPrefsTracked.GetInt("custom.outfit.index")));
        // The clothes must hang on the bones of the body now chosen. A missing bone fails too,
        // since the null it yields is not true.
        Assert.All(mesh.Bones, bone => Assert.True(bone?.IsWithin(wearer.White!.Placement)));
        Assert.DoesNotContain(mesh.Materials, material => material?.Name == "Body_Dark");
    }

    /// <summary>
    /// The last column holds the ids that must come first among the three offers. On day 3 with 1
    /// to 7 owned only 9 and 10 are prescribed, and the third offer may be any other item.
    /// </summary>
    [Theory]
    [InlineData(5, "", "1 2 3")]
    [InlineData(7, "1 2 3 4 7 9", "5 6 10")]
    [InlineData(3, "1 2 3 4 5 6 7", "9 10")]
    public void The_picker_offers_the_days_outfits_and_then_what_is_not_owned(int day, string owned, string first)
    {
        using var play = AtHome(gems: 0);
        var catalogue = Closet.database.Copy();
        // An empty list splits into one empty text, which matches no id, so nothing is owned.
        catalogue.clothingItems.ForEach(item => item.isPurchased = owned.Split(' ').Contains($"{item.id}"));

        var offers = OutfitOffers.For(day, catalogue, 3).ConvertAll(item => item.id);

        Assert.Equal(3, offers.Distinct().Count());
        // Sorts the leading offers before comparing, so their order among themselves is free.
        Assert.Equal(first, string.Join(' ', offers.Take(first.Split(' ').Length).Order()));

        var picker = ScriptRegistry.Current.outfitPicker;
        picker.Get3Outfit();
        Assert.Equal(3, picker.outfitPickerList.Distinct().Count());
    }

    [Fact]
    public void The_picker_takes_nothing_for_what_is_owned_and_the_day_goes_on()
    {
        using var play = Playthrough.AtHome(7, arrange: () => PlayerPrefsTracked.SetInt(GemBalance.DIAMOND_PREFS_KEY, 0));
        // After this loop whatever the picker can offer is owned already, and only the velvet
        // outfit has been put on.
        Closet.database.clothingItems.ForEach(item => Closet.GrantOutfit(item.id, equip: item.id == Velvet));
        play.Player.BeginDay();
        play.Game.Wait(2);

        Assets.Require<SceneEvents_SO>("data/SceneEvents").ShowOufitPickupScreen();
        play.Tap("Offer0/Buy");

        // With no gems at the start, taking the offer can work only if it costs nothing; it must
        // not be reported as a purchase either.
        Assert.Equal((0, 5), (Gems, PlayerPrefsTracked.GetInt("custom.outfit.index")));
        Assert.Equal(0, play.Logged("outfit_purchased"));
        play.Player.PlayToChoice();
    }

    [Fact]
    public void The_hero_faces_the_player_again_when_the_closet_is_opened_anew()
    {
        using var play = AtHome(gems: 0);
        play.Tap("Closet/Press");
        play.Game.Wait(1);
        var room = Finder.First<FittingRoom>()!; // The closet is open.
        var centre = room.Rect.ScreenRect.Centre;

        play.Game.Drag(centre, centre with { X = centre.X + 100f }, rest: true);
        // Read before closing, because the same room is back at 0 when it opens again.
        var turned = room.turntable.LocalEuler.Y;
        play.Tap("CloseCloset");
        play.Game.Wait(1);
        play.Tap("Closet/Press");
        play.Game.Wait(1);

        Assert.NotInRange(turned, -45f, 45f);
        Assert.Equal(0f, room.turntable.LocalEuler.Y, 3);
    }

    [Fact]
    public void Escape_while_the_closet_opens_leaves_the_home_screen_whole()
    {
        using var play = AtHome(gems: 0);

        play.Tap("Closet/Press");
        // Nothing is waited for after the tap, so Escape meets the closet while it is still
        // opening.
        play.Game.Key(Key.Escape);
        play.Game.Wait(1);

        Assert.False(ScriptRegistry.Panel(OutfitPanels.OutfitSelect).isOpen);
        Assert.True(ScriptRegistry.Current.cashDisplayer.isVisible);
        play.AwaitTappable("StoriesButton");
        play.Player.BeginDay();
    }

    /// <summary>
    /// The gems are written in the arrange step, so that the playthrough comes home with them.
    /// </summary>
    private static Playthrough AtHome(int gems) =>
        Playthrough.AtHome(8, arrange: () => PlayerPrefsTracked.SetInt(GemBalance.DIAMOND_PREFS_KEY, gems));
}
