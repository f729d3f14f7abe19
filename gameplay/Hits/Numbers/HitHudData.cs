namespace Orvex.ZGame;

/// <summary>Where the numbers of one attacker's skill stand, if several come in a row.</summary>
public struct HitHudData
{
    /// <summary>They fill the cells of a square about the place of the hit.</summary>
    public bool IsSquare;
    public float SquareSpacing;

    /// <summary>They stand in a row.</summary>
    public bool IsDir;
    public Vector2 HitHudPosOffset;
    public Vector2 HitHudPosRandomDir;

    /// <summary>Seconds within which another number belongs to them.</summary>
    public float HudTime;
}
