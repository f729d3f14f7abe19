/*
 * Gives the ways of turning their access to the moving entity and one form of reporting how far
 * they have come. Init must run before any turn, since Host and MoveComp are reached through
 * ModuleComp, and OnRecycle drops it again. The logical pose is measured against its target, the
 * drawn pose against the logical one.
 */
using DAraz.Pool;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>One way to turn; see <see cref="MoveModeBase"/>.</summary>
public abstract class RotateModeBase : IObjPooled
{
    public MoveModuleComp ModuleComp { get; private set; } = null!;

    protected ZEntity Host => ModuleComp.Host;

    protected MoveComp MoveComp => ModuleComp.MoveComp;

    public void Init(MoveModuleComp moveModule) => ModuleComp = moveModule;

    /// <summary>Turns the logical pose.</summary>
    public abstract void OnRotate(float deltaTime);

    /// <summary>Turns what is drawn.</summary>
    public abstract void OnRotateGO(float deltaTime);

    public virtual void OnRent() { }

    public virtual void OnRecycle() => ModuleComp = null!;

    public abstract void Recycle();

    protected void updateRotateResult(bool isCurveEnded) => Publish(EAttrLocalType.EContextRotateResult,
        ZMathExtension.QuaternionEqual(Host.GetLocalAttrVirtualRot(), Host.GetLocalAttrVirtualTargetRot()), isCurveEnded);

    protected void updateRotateGOResult(bool isCurveEnded) => Publish(EAttrLocalType.EContextRotateGOResult,
        ZMathExtension.QuaternionEqual(Host.GetAttrGoRotation(), Host.GetLocalAttrVirtualRot()), isCurveEnded);

    /// <summary>
    /// Both flags share one attribute: either may be set alone, both together, and 0 means still
    /// turning.
    /// </summary>
    void Publish(EAttrLocalType attr, bool isThere, bool isCurveEnded) =>
        Host.SetAttr(attr, (isThere ? (int)ERotateResult.EArrive : 0) | (isCurveEnded ? (int)ERotateResult.ECurveEnded : 0));
}
