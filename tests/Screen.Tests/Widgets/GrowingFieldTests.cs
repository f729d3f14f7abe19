/*
 * Checks that an input field's height follows the preferred height of its text, once through
 * ZInputFieldScaler and once through InputContentSize. MakeText supplies the field for both tests
 * and dictates the preferred height through a LayoutElement, so the rows don't depend on font
 * metrics.
 */
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class GrowingFieldTests : WidgetStage
{
    /// <summary>
    /// Heights climb from 30 in steps of 16: 47 still gives 46, 48 gives 62, and 120 stops at
    /// heightMax_, 100.
    /// </summary>
    [Theory]
    [InlineData(20, 30)]
    [InlineData(40, 46)]
    [InlineData(47, 46)]
    [InlineData(48, 62)]
    [InlineData(64, 78)]
    [InlineData(120, 100)]
    public void A_rectangle_grows_line_by_line(float preferred, float height)
    {
        var (rect, _) = MakeText(preferred);
        Put<ZInputFieldScaler>(rect.Scenode, ("rect_", rect), ("defaultHeight_", 30f), ("heightMax_", 100f)).RefreshRect();
        Assert.Equal(height, rect.Rect.Height);
    }

    [Theory]
    [InlineData(31, 30)]
    [InlineData(32, 46)]
    [InlineData(47, 46)]
    [InlineData(48, 62)]
    [InlineData(94, 94)]
    public void A_plain_field_grows_with_what_is_typed(float preferred, float height)
    {
        var (rect, field) = MakeText(preferred);
        var size = Put<InputContentSize>(rect.Scenode);
        (size.Enabled, size.Enabled) = (false, true);
        field.text = "typed";
        Assert.Equal((height, LineType.MultiLineNewline), (rect.Rect.Height, field.LineType));
    }

    (RectTransform Rect, InputField Field) MakeText(float preferred)
    {
        var element = Add<LayoutElement>(canvas, "field");
        // The priority of 10 set next is meant to outrank the height the InputField itself
        // reports.
        element.preferredHeight = preferred;
        (element.layoutPriority, var field) = (10, element.Scenode.AddComponent<InputField>());
        return ((RectTransform)element.Transform, field);
    }
}
