using DAraz;
using DAraz.Interface;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>A finger that comes down on players shows who they are.</summary>
public sealed class ZInputSelect : ZSingleton<ZInputSelect>, ILifecycle
{
    int? lastFingerId_;

    public void Init() { }

    public void UnInit() => Clear();

    public void OnSelectTouch(ZTouch touch)
    {
        switch (touch.Phase)
        {
            case TouchPhase.Began when ZUnrealSceneMgr.Instance.IsUnrealSceneState:
                ZPhysics.CheckIsVirtEntity(touch);
                break;
            // Nobody tells of the end of a press that has locked the mouse again.
            case TouchPhase.Began when (lastFingerId_ ?? touch.FingerId) == touch.FingerId && !touch.IsOverUI:
                lastFingerId_ = touch.FingerId;
                ZPhysics.CheckIsGamer(new(touch.Position.X, touch.Position.Y, 0));
                break;
            case TouchPhase.Ended or TouchPhase.Canceled when touch.FingerId == lastFingerId_:
                Clear();
                break;
        }
    }

    public void Clear() => lastFingerId_ = null;
}
