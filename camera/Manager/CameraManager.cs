using DAraz;
using VeltEngine;
using DAraz.Interface;
using Halvor;
using Orvex.AOT.ZDensepack;
using Orvex.Utility;
using Halvor.Table;
using ZResource;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Owns what the player sees through: the main camera with its rig, and the states that steer it.</summary>
public sealed partial class CameraManager : ZSingleton<CameraManager>, ILifecycle, IInitAsync, ILateUpdate
{
    const float DEFAULT_DISTANCE = 1000;

    /// <summary>Things are measured a little ahead of the eye.</summary>
    const float LodPointDistance = 5;

    Scenode? cameraRoot_, cameraTmplet_;
    Vector3 curPos_, lastPos_;
    bool isPauseOperateCamera_;

    public CameraStateMachine? Machine { get; private set; }
    public CameraFsmContext? StateMachineContext => Machine?.Context;
    public ECameraState CurrentState => Machine?.CurrentState ?? ECameraState.Void;

    public Camera? MainCamera { get; private set; }
    public Transform? MainCamTrans => MainCamera?.Transform;
    public CamrigBrain? Brain { get; private set; }
    public Transform? Root => cameraRoot_?.Transform;

    public void Init() { }

    public async VeltTask InitAsync()
    {
        cameraTmplet_ = await ZResLoader.Instance.LoadAssetAsync<Scenode>(CAMERA_TMPLET, ZCancelSource.NeverCancelToken)
            ?? throw new InvalidDataException($"there is no {CAMERA_TMPLET}");
        cameraRoot_ = VeltObject.Instantiate(cameraTmplet_);
        VeltObject.DontDestroyOnLoad(cameraRoot_);
        Brain = cameraRoot_.GetComponentInChildren<CamrigBrain>() ?? throw new InvalidDataException($"{CAMERA_TMPLET} has no brain");
        Brain.UpdateByHand = true;
        MainCamera = Brain.GetComponent<Camera>()!;
        InitCullingDistances();
        CamrigPhysics.Raycast = Raycast;
        CamrigPhysics.SphereCast = SphereCast;
        var configs = await ZDensepack.DeserializeAsync<List<CameraMovementConfigState>>(GET_CAMERA_ASSET_DENSE_PACK, ZCancelSource.NeverCancelToken);
        Machine = new();
        Machine.Init(this, configs ?? []);
        Machine.ForceToTransit(ECameraState.Void);
    }

    public void UnInit()
    {
        Machine?.Uninit();
        Machine = null;
        (CamrigPhysics.Raycast, CamrigPhysics.SphereCast) = (null, null);
    }

    public void LateUpdate(float deltaTime)
    {
        if (Machine == null || isPauseOperateCamera_)
            return;
        if (ZEntityMgr.Instance.PlayerEnt?.Model?.ModelGoComp is { } body)
            (lastPos_, curPos_) = (curPos_, body.Position);
        Machine.Update(deltaTime);
        Machine.LateUpdate(deltaTime);
        FadePlayer();
        ZWorld.Instance.FireWorldEvent(EEventLocalType.UiFollow);
    }

    public void ForceToTransit(ECameraState state) => Machine!.ForceToTransit(state);

    public void PauseCamera(bool pause) => isPauseOperateCamera_ = pause;

    public void SetContextMember(EContextMember member, float value) => StateMachineContext?.SetContextMember(member, value);

    public float GetContextMember(EContextMember member) => StateMachineContext?.GetContextMember(member) ?? 0;

    /// <summary>How far the player's body moved in the last frame.</summary>
    public Vector3 GetPlayerLastFrameShift() => curPos_ - lastPos_;

    /// <summary>From where levels of detail are measured.</summary>
    public Vector3 LodCalculatePos => MainCamTrans is { } eye ? eye.Position + eye.Forward * LodPointDistance : default;

    public bool CheckPointInCameraView(Vector3 pos) =>
        MainCamera!.WorldToViewport(pos) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: >= 0 };

    void InitCullingDistances()
    {
        var distances = new float[32];
        var usual = DEFAULT_DISTANCE;
        foreach (var entry in ZGlobalMgr<Global>.Instance.DefaultLayerCullingDistance)
            if (entry.Length == 2 && entry[0] < 0)
                usual = entry[1];
        Array.Fill(distances, usual);
        foreach (var entry in ZGlobalMgr<Global>.Instance.DefaultLayerCullingDistance)
            if (entry.Length == 2 && entry[0] is >= 0 and < 32)
                distances[entry[0]] = entry[1];
        (MainCamera!.SphericalLayerCull, MainCamera.LayerCullDistances) = (true, distances);
    }
}
