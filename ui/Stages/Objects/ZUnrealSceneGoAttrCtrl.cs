using VeltEngine;

namespace Orvex.ZUi;

/// <summary>An object of the stage that stands where an element of the interface says.</summary>
public sealed class ZUnrealSceneGoAttrCtrl : VeltBehaviour
{
    public int Id = -1;
    public RectTransform? Rect;

    Action<Vector3>? follow;

    protected override void OnEnable()
    {
        if (Id != -1)
            ZUnrealSceneMgr.Instance.RegisterUnrealSceneGoPosChangeAction(Id, follow ??= place => Transform.Position = place);
    }

    protected override void OnDisable()
    {
        if (Id != -1)
            ZUnrealSceneMgr.Instance.UnRegisterUnrealSceneGoPosChangeAction(Id, follow);
    }
}
