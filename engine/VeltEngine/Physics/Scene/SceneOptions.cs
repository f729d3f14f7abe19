using ZPhysx;

namespace VeltEngine.Physics;

/// <summary>What a scene is made with.</summary>
sealed class SceneOptions : LibraryObject
{
    public const int Groups = 128;

    /// <summary>For each simulation group those that it collides with.</summary>
    public readonly QueryMask[] Collisions = new QueryMask[Groups];

    public VeltEngine.Vector3 Gravity = new(0, -9.81f, 0);

    public float TimeStep = 1 / 60f;

    /// <summary>Runs the task of a step, on whatever thread.</summary>
    public TaskCallback? Submit;
}
