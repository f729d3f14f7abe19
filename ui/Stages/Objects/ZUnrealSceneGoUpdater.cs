using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZUi;

/// <summary>Belongs to an element of the interface: tells where it would stand on the stage, for an object that is to stand behind it.</summary>
public sealed class ZUnrealSceneGoUpdater : VeltBehaviour
{
    const string UsualNode = "pos";
    const float Moved = 9.99999944e-11f;

    /// <summary>-1 tells nobody.</summary>
    public int Id = -1;
    /// <summary>The part of the scene that is as far away as the object is to be.</summary>
    public string UnrealScneGoName = "";
    ZEventHandler? onResolution;
    bool isNew;
    Vector3 lastCameraPos_, lastPlace;

    protected override void OnEnable() => ZWorld.Instance.RegWorldEvent(EEventLocalType.UIResolutionChange, onResolution ??= new(() => isNew = true));

    protected override void OnDisable() => ZWorld.Instance.UnregWorldEvent(EEventLocalType.UIResolutionChange, onResolution!);

    protected override void Update()
    {
        if (CameraManager.Instance.MainCamera is not { } camera || !camera)
            return;
        var (eye, place) = (camera.Transform.Position, Transform.Position);
        if (!isNew && (eye - lastCameraPos_).SquaredLength < Moved && (place - lastPlace).SquaredLength < Moved)
            return;
        (isNew, lastCameraPos_, lastPlace) = (false, eye, place);
        if (Id == -1)
            return;
        var stage = ZUnrealSceneMgr.Instance;
        var depth = Vector3.Distance(eye, stage.GetTransPos(UnrealScneGoName.Length > 0 ? UnrealScneGoName : UsualNode));
        var screen = ZTransformUtility.WorldToScreenPoint(place, true, null);
        stage.SetUnrealSceneGoPos(Id, camera.ScreenToWorld(new Vector3(screen.X, screen.Y, depth)));
    }
}
