using Halvor;

namespace Orvex.ZGame;

/// <summary>Where the scene has room.</summary>
public interface ISceneSpace
{
    /// <summary>Whether the collider of a model would touch anything but water.</summary>
    bool TestModelCollider(ModelTableBase model, Vector3 position, Quaternion rotation, float scale);

    /// <summary>Whether a ball of that size would find ground to stand on below the position.</summary>
    bool HasGround(Vector3 position, float radius);

    bool IsPlayerInZone(int zoneUid);
}
