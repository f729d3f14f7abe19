namespace Orvex.ZGame.Home;

/// <summary>Where furniture may stand while a home is edited.</summary>
public interface IEntityPosCheck
{
    bool Check(Vector3 pos);

    /// <summary>The same for a piece, which must leave the ways to the doors free.</summary>
    bool Check(HouseItemEnt item, Vector3 pos, Quaternion turn);

    /// <param name="half">of its width, height and depth</param>
    bool Check(Vector3 pos, Quaternion turn, Vector3 half);

    /// <summary>The nearest place at which all of it is where it may stand, at the same height.</summary>
    /// <param name="half">of its width and depth, along the axes of the world</param>
    Vector3 Fit(Vector3 pos, Vector2 half);

    /// <summary>The nearest way that several pieces can go alike, so that all of each ends where it may stand; null if there is none.</summary>
    Vector3? Fit(Vector3 way, ReadOnlySpan<(Vector3 Place, Vector2 Half)> pieces);

    /// <summary>From the ground to where the camera looks.</summary>
    Vector3 LandLookAtPosOffset { get; }
}
