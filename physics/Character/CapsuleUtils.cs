namespace Orvex.Physx.Character;

/// <summary>The centres of the caps of an upright capsule.</summary>
public static class CapsuleUtils
{
    public static Vector3 GetLocalLowerCenter_YAxis(float radius, float height, Vector3 localCenter) => localCenter with { Y = localCenter.Y - height / 2 + radius };

    public static Vector3 GetLocalUpperCenter_YAxis(float radius, float height, Vector3 localCenter) => localCenter with { Y = localCenter.Y + height / 2 - radius };
}
