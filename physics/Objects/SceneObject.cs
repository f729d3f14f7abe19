using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.Easy;

/// <summary>
/// Stands for one object of a scene as long as somebody holds it: whoever asks the scene meanwhile gets the same one. It
/// keeps nothing about its object but the name.
/// </summary>
public abstract class SceneObject : IUserDataHolder
{
    protected SceneObject(PhysxScene scene, ulong handle)
    {
        (Scene, Handle) = (scene, handle);
        scene.CacheSceneObject(this);
    }

    /// <summary>Null once the scene is gone.</summary>
    public PhysxScene? Scene { get; internal set; }

    public ulong Handle { get; internal set; }
    public ulong ObjectId => Handle;
    public nint SceneHandle => Scene?.Handle ?? 0;
    public bool IsValid => Handle != 0 && Scene != null && scene_obj_isvalid(SceneHandle, Handle);

    public abstract ulong GetUserData();
    public abstract void SetUserData(ulong data);
    public abstract ConcreteType GetConcreteType();

    public void CheckValid()
    {
        if (!IsValid)
            throw new InvalidOperationException($"SceneObject is invalid: {this}");
    }

    public override string ToString() => $"type: {GetType().Name}, index: {(uint)Handle}, version: {Handle >> 32}";

    public static implicit operator bool(SceneObject? o) => o is { IsValid: true };

    /// <summary>What is about to change must not change under a step.</summary>
    protected void EndStep() => Scene?.EnsureNotSimulating();
}
