namespace VeltEngine.Physics;

/// <summary>What the project decides about collisions.</summary>
public static class PhysicsSettings
{
    /// <summary>Questions that don't say it themselves pass through zones.</summary>
    public static bool QueriesHitTriggers => false;

    /// <summary>Whether things on these two layers pass through each other.</summary>
    public static bool GetIgnoreLayerCollision(int a, int b) => LayerFile.Project.AreApart(a, b);
}
