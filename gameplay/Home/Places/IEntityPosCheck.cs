namespace Orvex.ZGame.Home;

/// <summary>Where furniture may stand while a home is edited.</summary>
public interface IEntityPosCheck
{
    bool Check(Vector3 pos);

    /// <summary>From the ground to where the camera looks.</summary>
    Vector3 LandLookAtPosOffset { get; }
}
