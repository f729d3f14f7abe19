namespace Halvor.Rendering;

/// <summary>A part of a scene's environment. It gets the manager from the environment's interface.</summary>
public abstract class FarshoreEnvComponent : VeltBehaviour
{
    protected FarshoreEnvMgr? envMgr_;
    /// <summary>Steps that run in every frame until they take themselves out.</summary>
    protected Action? updateCallback_;

    public void SetEnvMgr(FarshoreEnvMgr? envMgr) => envMgr_ = envMgr;

    public virtual void Init() { }

    protected virtual void VeltUpdate() { }

    protected override void Update()
    {
        updateCallback_?.Invoke();
        VeltUpdate();
    }

    /// <summary>Once, however often it is begun.</summary>
    protected void Begin(Action step)
    {
        updateCallback_ -= step;
        updateCallback_ += step;
    }

    protected void End(Action step) => updateCallback_ -= step;
}
