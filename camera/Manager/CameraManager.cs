/*
 * Steers the main camera: loads its rig, drives the camera state machine by hand and answers
 * questions about the view. InitAsync loads the template and the state configs and passes both to
 * Start, which wires brain, camera, culling and physics callbacks before the machine. From then on
 * LateUpdate is the frame's path: it notes where the player's body stands, then lets MoveCamera
 * step the machine, unless paused. UnInit drops the machine, after which LateUpdate returns at
 * once.
 */
using DAraz;
using VeltEngine;
using DAraz.Interface;
using Halvor;
using Orvex.AOT.ZDensepack;
using Orvex.Core;
using Halvor.Table;
using ZResource;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Owns what the player sees through: the main camera with its rig, and the states that steer it.</summary>
public sealed partial class CameraManager : ZSingleton<CameraManager>, ILifecycle, IInitAsync, ILateUpdate, ICameraManager
{
    /// <summary>
    /// Holds for each layer until a table entry with a negative layer number replaces it; see
    /// InitCullingDistances.
    /// </summary>
    const float DEFAULT_DISTANCE = 1000;

    /// <summary>Things are measured a little ahead of the eye.</summary>
    const float LodPointDistance = 5;

    Scenode? cameraRoot_, cameraTmplet_;
    Vector3 curPos_, lastPos_;
    bool isPauseOperateCamera_;
    /// <summary>
    /// Length of the last frame in which the camera moved to the end of MoveCamera; 0 before the
    /// first.
    /// </summary>
    float lastDeltaTime_;

    public CameraStateMachine? Machine { get; private set; }
    public CameraFsmContext? StateMachineContext => Machine?.Context;
    public ECameraState CurrentState => Machine?.CurrentState ?? ECameraState.Void;

    public Camera? MainCamera { get; private set; }
    public Transform? MainCamTrans => MainCamera?.Transform;
    public CamrigBrain? Brain { get; private set; }
    public Transform? Root => cameraRoot_?.Transform;

    /// <summary>
    /// Turns true in the middle of Start, before Machine exists, so it alone does not promise a
    /// state machine.
    /// </summary>
    public static bool IsInitialized { get; private set; }

    public void Init() { }

    public async VeltTask InitAsync()
    {
        // Not awaited yet, so both loads run side by side; the result is collected below, where a
        // missing list becomes an empty one.
        var configs = ZDensepack.DeserializeAsync<List<CameraMovementConfigState>>(GET_CAMERA_ASSET_DENSE_PACK, ZCancelSource.NeverCancelToken);
        cameraTmplet_ = await ZResLoader.Instance.LoadAssetAsync<Scenode>(CAMERA_TMPLET, ZCancelSource.NeverCancelToken)
            ?? throw new InvalidDataException($"there is no {CAMERA_TMPLET}");
        Start(VeltObject.Instantiate(cameraTmplet_), await configs ?? []);
    }

    /// <param name="configs">The templates, indexed by state.</param>
    internal void Start(Scenode cameraRoot, IReadOnlyList<CameraMovementConfigState> configs)
    {
        cameraRoot_ = cameraRoot;
        VeltObject.DontDestroyOnLoad(cameraRoot);
        Brain = cameraRoot.GetComponentInChildren<CamrigBrain>() ?? throw new InvalidDataException($"{CAMERA_TMPLET} has no brain");
        Brain.UpdateByHand = true;
        MainCamera = Brain.GetComponent<Camera>()!;
        // Read before InitCullingMask runs, so the default is the mask that the template came
        // with.
        DefaultCullingMask = MainCamera.CullingMask;
        InitCullingMask();
        IsInitialized = true;
        InitCullingDistances();
        CamrigPhysics.Raycast = Raycast;
        CamrigPhysics.SphereCast = SphereCast;
        Machine = new();
        // The configs have to be in place before the first transit, which gives the machine a
        // state to start from.
        Machine.Init(this, configs);
        Machine.ForceToTransit(ECameraState.Void);
        InitVolumes();
        InitECSAnimationCullingConfig();
    }

    public void UnInit()
    {
        IsInitialized = false;
        // The null checks let this run even if Start never did.
        Machine?.Uninit();
        (Machine, roleInfoOpeningCameraId_) = (null, NoTemplate);
        ForgetVolumes();
        ForgetOffsets();
        cullingEntitySet_.Clear();
        (CamrigPhysics.Raycast, CamrigPhysics.SphereCast) = (null, null);
        UnintECSAnimationCullingConfig();
    }

    public void LateUpdate(float deltaTime)
    {
        if (Machine == null)
            return;
        FollowSun();
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
        {
            // Moved up before a body is looked for: with a player but no body both positions are
            // equal and the shift is zero, not a repeat of the last one.
            lastPos_ = curPos_;
            if ((player.IsRiding && player.GetRideModel() is { } ride ? ride : player.Model)?.ModelGoComp is { } body)
                curPos_ = body.Position;
        }
        FlickerStep(deltaTime);
        // Comes after the player's position is taken and before FadeBodies, which thus runs with
        // the camera already moved.
        MoveCamera(Machine, deltaTime);
        FadeBodies();
    }

    void MoveCamera(CameraStateMachine machine, float frame)
    {
        if (isPauseOperateCamera_)
            return;
        // Beside bodies of the crowd the camera steps a frame later.
        var deltaTime = GameContext.UseECSModel ? lastDeltaTime_ : frame;
        machine.Update(deltaTime);
        ResetFovStep(deltaTime);
        OffsetStep(deltaTime);
        // Somebody above may have stopped it.
        if (isPauseOperateCamera_)
            return;
        machine.LateUpdate(deltaTime);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.UiFollow);
        // Keeps the real frame, not deltaTime: the delayed value would carry the initial 0 on for
        // good. Beside crowd bodies, frames of 16, 33 and 20 ms step the camera by 0, 16 and 33.
        lastDeltaTime_ = frame;
    }

    /// <summary>
    /// Needs Start to have run: without a machine this throws, while the getters below fall back to
    /// null, false or 0.
    /// </summary>
    public void ForceToTransit(ECameraState state) => Machine!.ForceToTransit(state);

    /// <summary>Shows the player, whatever was seen before.</summary>
    public void InitAimAndFollow() => Machine!.InitAimAndFollow();

    /// <summary>The player stands somewhere else: the camera is there at once, and moves as ever from then on.</summary>
    public void FollowAtOnce()
    {
        Machine?.CurrentCamrig?.Restart();
        ResetDamping();
    }

    /// <summary>
    /// Stops only MoveCamera; the sun, the player's position, flicker and fading go on in
    /// LateUpdate.
    /// </summary>
    public void PauseCamera(bool pause) => isPauseOperateCamera_ = pause;

    /// <summary>Paused, the camera also forgets whom it follows.</summary>
    public void PauseCameraFollow(bool pause)
    {
        PauseCamera(pause);
        Machine!.PauseCameraFollow(pause);
    }

    public void SetContextMember(EContextMember member, float value) => StateMachineContext?.SetContextMember(member, value);

    /// <summary>
    /// Without a machine the answer is 0, which a caller can't tell from a stored 0.
    /// </summary>
    public float GetContextMember(EContextMember member) => StateMachineContext?.GetContextMember(member) ?? 0;

    public bool IsFreeLookAlive() => Machine?.Current.IsFreeLook() ?? false;

    public CamrigFreeLook? GetDefaultCM() => Machine?.CmFreeLook;

    public Transform? GetCameraLookAtTrans() => Machine?.CurrentFreeLook?.LookAt;

    public Transform? GetCameraFollowTrans() => Machine?.CurrentFreeLook?.Follow;

    public void SetBrainBlendStyle(RigBlendStyle style) => Brain!.m_DefaultBlend.m_Style = style;

    public void SetBrainDefaultBlend(in CamrigBlendDefinition definition) => Brain!.m_DefaultBlend = definition;

    /// <summary>How far the player's body moved in the last frame.</summary>
    public Vector3 GetPlayerLastFrameShift() => curPos_ - lastPos_;

    /// <summary>From where levels of detail are measured.</summary>
    public Vector3 LodCalculatePos => MainCamTrans is { } eye ? eye.Position + eye.Forward * LodPointDistance : default;

    /// <summary>
    /// Viewport coordinates run from 0 to 1 across the screen, and a negative Z lies behind the
    /// camera: (0.5, 0.5, -2) fails. Without a camera the answer is false. Walls in between don't
    /// count.
    /// </summary>
    public bool CheckPointInCameraView(Vector3 pos) =>
        MainCamera?.WorldToViewport(pos) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: >= 0 };

    void InitCullingDistances()
    {
        var distances = new float[32];
        var usual = DEFAULT_DISTANCE;
        // Two passes make the order of entries unimportant: the usual distance fills all 32 layers
        // first, then single layers override it. With [8, 60] and [-1, 500], layer 8 gets 60 and
        // the others 500. Of duplicates the last wins.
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
