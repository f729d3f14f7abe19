/*
 * Holds one style of sky, both as stored data and as the working object into which two styles are
 * mixed. FarshoreEnvVirtualCom calls Blend and then WriteTo on an instance of its own, so the
 * configured styles are only read. A new sky value needs three entries: the field, its mixing in
 * Blend and its line in writers.
 */
namespace Halvor.Rendering;

/// <summary>A painted sky in one style.</summary>
public sealed class FarshoreEnvVirtualConfig : DataAsset
{
    static readonly Action<Material, FarshoreEnvVirtualConfig>[] writers =
    [
        (m, c) => m.SetColor("_BalanceColor", c.balanceColor), (m, c) => m.SetFloat("_HueShift", c.hueShift), (m, c) => m.SetFloat("_Desaturation", c.desaturation),
        (m, c) => m.SetFloat("_BalanceWeight", c.balanceWeight), (m, c) => m.SetColor("_VerticalColorTop", c.verticalColorTop), (m, c) => m.SetColor("_VerticalColorBottom", c.verticalColorBottom),
        (m, c) => m.SetColor("_CircleColorInnside", c.circleColorInnside), (m, c) => m.SetColor("_CircleColorOutside", c.circleColorOutside), (m, c) => m.SetColor("_MainColor", c.skyMainColor),
        (m, c) => m.SetFloat("_KeepProportion", c.keepProportion), (m, c) => m.SetVector("_VerticalParms1", c.verticalParms1), (m, c) => m.SetVector("_CirclePrams1", c.circlePrams1),
        (m, c) => m.SetVector("_CirclePrams2", c.circlePrams2),
    ];

    public Color balanceColor = Color.White;
    public float hueShift, desaturation, balanceWeight = 0.035f;
    public Color verticalColorTop, verticalColorBottom, circleColorInnside, circleColorOutside, skyMainColor = Color.White;
    public float keepProportion;
    public Vector4 verticalParms1, circlePrams1, circlePrams2;
    /// <summary>
    /// Matched by position with the renderers of FarshoreEnvVirtualCom, which uses the list only
    /// when both lengths agree.
    /// </summary>
    public List<CustomRenderProp> CustomRenderProps = [];

    /// <summary>Becomes the mixture of two. Colours of further things only where both have as many.</summary>
    public void Blend(FarshoreEnvVirtualConfig a, FarshoreEnvVirtualConfig b, float t)
    {
        (balanceColor, skyMainColor) = (Color.Lerp(a.balanceColor, b.balanceColor, t), Color.Lerp(a.skyMainColor, b.skyMainColor, t));
        (verticalColorTop, verticalColorBottom) = (Color.Lerp(a.verticalColorTop, b.verticalColorTop, t), Color.Lerp(a.verticalColorBottom, b.verticalColorBottom, t));
        (circleColorInnside, circleColorOutside) = (Color.Lerp(a.circleColorInnside, b.circleColorInnside, t), Color.Lerp(a.circleColorOutside, b.circleColorOutside, t));
        (hueShift, desaturation) = (Mathf.Lerp(a.hueShift, b.hueShift, t), Mathf.Lerp(a.desaturation, b.desaturation, t));
        (balanceWeight, keepProportion) = (Mathf.Lerp(a.balanceWeight, b.balanceWeight, t), Mathf.Lerp(a.keepProportion, b.keepProportion, t));
        // The weight is not limited in these three lines: 2 and 6 give 3 at 0.25, but 8 at 1.5.
        // Cross keeps it between 0 and 1 beforehand.
        verticalParms1 = a.verticalParms1 + (b.verticalParms1 - a.verticalParms1) * t;
        circlePrams1 = a.circlePrams1 + (b.circlePrams1 - a.circlePrams1) * t;
        circlePrams2 = a.circlePrams2 + (b.circlePrams2 - a.circlePrams2) * t;
        // Unequal counts keep the list from before this call, although the sky values above are
        // already mixed.
        if (a.CustomRenderProps.Count != b.CustomRenderProps.Count)
            return;
        // This object must be neither a nor b, since clearing would empty the very list that the
        // loop is about to read.
        CustomRenderProps.Clear();
        for (var i = 0; i < a.CustomRenderProps.Count; i++)
            CustomRenderProps.Add(CustomRenderProp.Lerp(a.CustomRenderProps[i], b.CustomRenderProps[i], t));
    }

    /// <summary>
    /// Leaves out CustomRenderProps, whose colours go to other materials.
    /// </summary>
    public void WriteTo(Material sky)
    {
        foreach (var write in writers)
            write(sky, this);
    }
}
