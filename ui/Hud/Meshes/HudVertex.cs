namespace Orvex.Hud;

/// <summary>What a quad shows, for the time when it has to be filled anew.</summary>
struct HudVertex
{
    public EHudRenderType HudRenderType;
    public string? SpriteName;
    public char Ch;
    public int Width, Height;

    /// <summary>Bars fill to the right, others upwards.</summary>
    public bool IsCrosswise;
}
