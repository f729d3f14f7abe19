using VeltEngine.Motween;

namespace Orvex.ZUi;

/// <summary>Advances the tweens that are driven by hand. Those of views are not: the frame drives them.</summary>
public sealed class ZMotweenMgr : ZSingleton<ZMotweenMgr>, ILifecycle, ILateUpdate
{
    public void Init() { }

    public void UnInit() { }

    public void LateUpdate(float deltaTime) => Tweens.ManualUpdate(deltaTime, deltaTime);
}
