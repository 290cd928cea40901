/*
 * Checks the height that LifeChapterAspect asks for a row of two cards. Both cards share one
 * height, so it is the width less the spacing, divided by the sum of the aspects and multiplied by
 * the height factor.
 */
using Engine.Objects;
using Engine.Testing;
using Engine.Ui;
using Engine.Ui.Arranging;
using Game.Content.Hub;

namespace Game.Tests.Stories;

public sealed class CardLayoutTests
{
    [Theory]
    [InlineData(0.62f, 0.62f, 1f, 1000f, 783.87f)]
    [InlineData(0.7f, 0.5f, 0.845f, 600f, 402.78f)]
    [InlineData(0.5f, 0.5f, 5f, 128f, 200f)]
    [InlineData(0.99f, 0f, 0.1f, 128f, 30f)]
    public void A_row_is_as_high_as_its_cards_ask(float left, float right, float factor, float width, float height)
    {
        using var game = GameHarness.StartScene("""<scene><object name="Screen"><Canvas/></object></scene>""");
        var row = new SceneObject("Row", game.Find<Canvas>("Screen").Placement).Add<LifeChapterAspect>();
        row.rowAspects = [left, right];
        row.rowSpacing = 28f;
        row.rowHeightFactor = factor;

        // With both anchors at one point the row does not stretch with the canvas, so SizeDelta
        // sets its width exactly.
        row.Rect.AnchorMin = row.Rect.AnchorMax = Vector2.Zero;
        row.Rect.SizeDelta = new Vector2(width, 10f);
        game.Step();

        Assert.Equal(height, row.Owner.Require<LayoutHint>().PreferredHeight, 0.01f);
    }
}
