/*
 * Paints the board's texture and turns places on it into colours. SetSelectColorGroupID reads a
 * group's limits from the table, and Paint gives each texel the current hue with the saturation
 * and brightness of its place. GetColorByPosition reckons in the same way, so a picked colour
 * matches the picture. Limits, hue and size are shared with the other half of the class, which
 * repaints after setting hue or size.
 */
using Halvor;

namespace Orvex.ZUi;

// The picture of the board. A group of colours may allow a part of all only, and has a zone that is outlined.
partial class ZColorBoard
{
    const float Percent = 100;
    const int EyeColors = 7;

    static readonly Color32 areaLineColor_ = new(226, 226, 226, 255);

    readonly record struct Limits(int Start, int End)
    {
        public static readonly Limits None = new(-1, -1);

        /// <summary>
        /// With limits of 20 and 80 a share of 0.5 gives (20 + 30) / 100 = 0.5 and a share of 1
        /// gives 0.8; ShareOf goes back.
        /// </summary>
        public float At(float share) => (Start + share * (End - Start)) / Percent;

        public float ShareOf(float value) => Mathf.Clamp01(Start >= 0 && End > Start ? (value * Percent - Start) / (End - Start) : value);

        /// <summary>
        /// A bound of 0 or less does not bind, so None allows everything.
        /// </summary>
        public bool Allows(float value) => !(Start > 0 && value < Start || End > 0 && value > End);

        public bool Holds(int value) => value >= Start && value <= End;

        public bool IsEnd(int value) => value == Start || value == End;
    }

    Limits saturation = Limits.None, brightness = Limits.None, zoneS = Limits.None, zoneV = Limits.None;
    int vOffestValue_;
    float curColorH_;
    Texture2D? colorBoardTextrue_;

    public void SetSelectColorGroupID(int id)
    {
        // An unknown id leaves the former limits and picture standing.
        if (!ColorGroupTableBase.Rows.TryGetValue(id, out var group))
            return;
        (vOffestValue_, saturation, brightness, zoneS, zoneV) = (0, new(0, 100), new(0, 100), Limits.None, Limits.None);
        if (group.Saturation is [{ Length: >= 3 } s, ..])
            saturation = new(s[1], s[2]);
        if (group.Value is [{ Length: >= 3 } v, ..])
        {
            // Only this id moves the range: an offset of 10 turns limits of 20 and 60 into 30 and
            // 70.
            vOffestValue_ = id == EyeColors ? v[0] : 0;
            brightness = new(vOffestValue_ + v[1], vOffestValue_ + v[2]);
        }
        if (group.Zone is [var across, var up, ..])
        {
            zoneS = across.Length >= 2 ? new(across[0], across[1]) : zoneS;
            zoneV = up.Length >= 2 ? new(up[0], up[1]) : zoneV;
        }
        Paint();
    }

    /// <summary>Both in hundredths.</summary>
    public bool IsColorVaild(float s, float v) => saturation.Allows(s) && brightness.Allows(v);

    public Color GetColorByPosition(float x, float y) => Color.FromHsv(curColorH_, saturation.At(x / (width - 1)), brightness.At(y / (height - 1)));

    void Paint()
    {
        // Dividing by the size less one brings the last texel exactly to the upper limit, but
        // needs two texels each way.
        if (width < 2 || height < 2)
            return;
        if (colorBoardTextrue_ == null)
        {
            // The texture keeps this size, so width and height must be settled before the first
            // painting.
            colorBoardTextrue_ = new(width, height, TextureFormat.RGBA32, mips: false);
            GetComponent<ZRawImage>()?.SetTexture(colorBoardTextrue_);
        }
        var texels = colorBoardTextrue_.GetPixels<Color32>();
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var (s, v) = (saturation.At(x / (width - 1f)), brightness.At(y / (height - 1f)));
                var (wholeS, wholeV) = ((int)(s * Percent + 0.5f), (int)(v * Percent + 0.5f));
                var isLine = zoneS.IsEnd(wholeS) && zoneV.Holds(wholeV) || zoneV.IsEnd(wholeV) && zoneS.Holds(wholeS);
                texels[x + y * width] = isLine ? areaLineColor_ : Color.FromHsv(curColorH_, s, v);
            }
        colorBoardTextrue_.Apply(false);
    }

    void DropPicture()
    {
        if (colorBoardTextrue_ == null)
            return;
        // Taken off the image before it is destroyed; the null afterwards lets Paint make another.
        GetComponent<ZRawImage>()?.SetTexture(null);
        Destroy(colorBoardTextrue_);
        colorBoardTextrue_ = null;
    }
}
