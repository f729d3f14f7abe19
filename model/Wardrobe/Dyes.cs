using Halvor;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>The colours that owners choose for their clothes. Black stands for the one that a piece comes in.</summary>
static class Dyes
{
    const int Count = 5, TurningHues = 3;
    const float Darkest = 0.001f;

    /// <summary>Takes all dyes from a piece.</summary>
    /// <returns>whether it can be dyed</returns>
    public static bool Reset(SingleWearData wear)
    {
        wear.BaseColor.Clear();
        wear.AttachmentColor.Clear();
        if (FashionTableBase.Rows.TryGetValue(wear.FashionID, out var row, false))
            for (var i = ZModelStringPool.Instance.GetEquipColorByName(row.Model).Length; i > 0; i--)
            {
                wear.BaseColor.Add(default);
                wear.AttachmentColor.Add(default);
            }
        return wear.BaseColor.Count == Count;
    }

    /// <param name="hue">a number in the group of colours that the piece can have, or degrees</param>
    /// <param name="saturation">in percent, as the value</param>
    public static Vector3 ColorOf(int fashionId, int hue, int saturation, int value)
    {
        var color = ZShaderUtil.GetHSV2RGB(new(HueOf(fashionId, hue), saturation, value));
        return MathF.Max(color.X, MathF.Max(color.Y, color.Z)) < Darkest ? default : color;
    }

    static float HueOf(int fashionId, int key)
    {
        if (!FashionTableBase.Rows.TryGetValue(fashionId, out var row) || !ColorGroupTableBase.Rows.TryGetValue(row.ColorGroupId, out var group))
            return 0;
        if (group.Type == TurningHues)
            return key;
        foreach (var pair in group.Hue)
            if (pair.Length > 1 && pair[0] == key)
                return pair[1];
        return 0;
    }
}
