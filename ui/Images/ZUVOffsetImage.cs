/*
 * Draws a string as a row of rectangles, one for each character, cut from a texture with its cells
 * in a row. SetValue stores the string and fits the size of the rectangle; OnPopulateMesh later
 * looks up the cell of each character in mapping_ and adds its piece.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A row of characters from a texture that has them side by side, as for digits that are painted.</summary>
public sealed class ZUVOffsetImage : MaskableGraphic, IWidget
{
    public const string DEFAULT_NAME = "ZUVOffsetImage";
    public const string SHORT_NAME = "UVOffsetImage";

    [SerializeField] Texture? mainTexture_;
    [SerializeField] int cellWidth_;
    [SerializeField] int cellHeight_;

    /// <summary>The characters in the order of their cells.</summary>
    [SerializeField] string mapping_ = "";

    /// <summary>Between the cells of the texture.</summary>
    [SerializeField] float spacing_;

    public string _debugValue = "";

    string curValue_ = "";

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public override Texture? mainTexture => mainTexture_ ? mainTexture_ : base.mainTexture;

    public void Init() { }

    public void UnInit() => ClearAll();

    public void ClearAll()
    {
        curValue_ = "";
        SetVerticesDirty();
    }

    public void SetValue(string newValue)
    {
        curValue_ = newValue;
        SetVerticesDirty();
        RectTransform.SetSizeWithCurrentAnchors(Axis.Horizontal, WidthOf(newValue.Length));
        RectTransform.SetSizeWithCurrentAnchors(Axis.Vertical, cellHeight_);
    }

    protected override void OnDestroy() => UnInit();

    protected override void OnPopulateMesh(UIMesh m)
    {
        if (!mainTexture_ || curValue_.Length == 0)
            return;
        // Turned into floats, as dividing whole numbers below would cut the shares down to 0.
        var (width, height) = ((float)mainTexture_!.Width, (float)mainTexture_.Height);
        // Positions count from the pivot: a width of 64 and a pivot of 0.5 start the row at -32.
        var x = -WidthOf(curValue_.Length) * RectTransform.Pivot.X;
        foreach (var character in curValue_)
        {
            var cell = mapping_.IndexOf(character);
            // An unknown character is logged and takes no room, as x does not move on.
            if (cell < 0)
            {
                ZDebug.LogError("Character '{0}' is not mapped!", character);
                continue;
            }
            // Cell 3 with a width of 20 and a spacing of 2 begins at 66 pixels; in a texture 200
            // wide that is 0.33 to 0.43. The height is taken from the top edge down.
            var u = (spacing_ + cellWidth_) * cell;
            m.AddRectangle(new(x, 0), new(x + cellWidth_, cellHeight_), new(u / width, 1 - cellHeight_ / height), new((u + cellWidth_) / width, 1), color);
            x += cellWidth_;
        }
    }

    float WidthOf(int count) => spacing_ * (count - 1) + count * cellWidth_;
}
