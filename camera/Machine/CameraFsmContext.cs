using DAraz;
using Orvex.Utility;
using VeltEngine.Camrig;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>What the states of the camera know of the player and the world, and what was asked of them in this frame.</summary>
public sealed partial class CameraFsmContext
{
    const float NormalHeight = 1.6f;

    readonly CameraStateMachine machine_;
    readonly Dictionary<ECameraState, CameraMovementBaseDataField> stateDataDict = new()
    {
        [ECameraState.Position] = new(), [ECameraState.ThreeRD] = new(), [ECameraState.MiscSystem] = new(), [ECameraState.Home] = new(), [ECameraState.Default] = new(),
        [ECameraState.UnrealScene] = new(), [ECameraState.Cooking] = new(), [ECameraState.Dialog] = new(EFieldFlag.IsAngle), [ECameraState.Fishing] = new(),
    };

    readonly Dictionary<int, float> CacheValueDic = [];
    readonly CameraMovementBaseDataField?[] dataByState;
    Vector3 dialogPos_, targetPos_;
    Vector2 inputDir_;

    public BoneTransformBinder LookAtTransform, FollowTransform;

    internal CameraFsmContext(CameraStateMachine machine)
    {
        machine_ = machine;
        dataByState = [.. Enumerable.Range(0, (int)ECameraState.Max).Select(state => stateDataDict.GetValueOrDefault((ECameraState)state))];
    }

    public CameraMovementGlobalDataField DataField { get; } = new();

    /// <summary>The values of the current state; null for one that templates cannot set.</summary>
    public CameraMovementBaseDataField? StateData => DataOf(machine_.CurrentState);

    CameraMovementBaseDataField? DataOf(ECameraState state) => dataByState[(int)state];

    /// <summary>Indexed by trigger: what has happened since the last update.</summary>
    public bool[] CameraEventBit { get; } = new bool[(int)ECameraTriggerType.Max];

    /// <summary>Indexed by state: where the camera was asked to go, and for how many seconds it stays there.</summary>
    public bool[] ToStateBit { get; } = new bool[(int)ECameraState.Max];
    public float[] StateDuratime { get; } = new float[(int)ECameraState.Max];

    /// <summary>Templates to start, to stop, and to switch on or off, each with its state.</summary>
    public List<(int Id, ECameraState State)> IDList { get; } = [];
    public List<(int Id, ECameraState State)> StopIdList { get; } = [];
    public List<(int Id, bool Open, ECameraState State)> SwitchList { get; } = [];
    public ECameraState InvokeState { get; set; } = ECameraState.None;

    /// <summary>What the player's skill looks like; 0 without one.</summary>
    public long SkillEffectId { get; set; }

    public bool BlockEvent { get; set; }
    public CamrigCameraBase? LastVirtualCamera { get; set; }

    public EActorState PlayerState { get; private set; }
    public bool PlayerIsMove { get; private set; }
    public float PlayerMoveSpeed { get; private set; }
    public float PlayerHigh { get; private set; }
    public float PlayerYAngle { get; private set; }
    public Vector3 PlayerPosition { get; private set; }
    public Quaternion PlayerRotation { get; private set; } = Quaternion.Identity;
    public bool PlayerInSelfPhotoLoopAnim { get; private set; }

    /// <summary>The photo mode wants to see through the character's eyes, whatever he does.</summary>
    public bool CameraForceVR { get; set; }

    /// <summary>The camera goes on looking towards a target.</summary>
    public bool NeedLookAtOffset { get; set; }

    /// <summary>Seconds until it gives that up.</summary>
    public float LookAtCancelTime { get; set; }

    /// <summary>Where the furnished house wants the camera in this frame.</summary>
    public Vector3? HomeCameraPos { get; set; }

    /// <summary>What is looked at while a house is furnished.</summary>
    public Vector3? HomeEditLookAtPos { get; set; }

    /// <summary>What a talk looks at, else where the player's target stands.</summary>
    public Vector3 TargetPos
    {
        get => dialogPos_ == default ? targetPos_ : dialogPos_;
        set
        {
            if (float.IsFinite(value.X + value.Y + value.Z))
                dialogPos_ = value;
            else
                ZDebug.LogError("TargetPos error, value:{0}", value);
        }
    }

    public void Update(float deltaTime)
    {
        Raise(ECameraTriggerType.HomeTargetSet, HomeCameraPos != null);
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
            Sample(player, deltaTime);
        Bind();
        for (var i = 0; i < StateDuratime.Length; i++)
            if (StateDuratime[i] > 0 && (StateDuratime[i] -= deltaTime) < 0)
                (StateDuratime[i], ToStateBit[i]) = (0, false);
    }

    void Sample(PlayerEnt player, float deltaTime)
    {
        var input = PlayerInputController.Instance.InputDir;
        var view = Quaternion.Euler(0, CameraManager.Instance.MainCamTrans?.Rotation.EulerAngles.Y ?? 0, 0) * new Vector3(input.X, 0, input.Y);
        inputDir_ = new(view.X, view.Z);
        PlayerInSelfPhotoLoopAnim = player.Model?.GetAttr<bool>(EAttrModelType.EModelAnimSelfPhotoLoop) ?? false;
        targetPos_ = ZEntityMgr.Instance.GetEntity(TargetId = player.PureComponents.Get<AttrTargetIdComponent>().Value) is { } target ? getEntPosition(target) : default;

        var (state, isMoving, speed) = (PlayerState, PlayerIsMove, PlayerMoveSpeed);
        PlayerState = (EActorState)player.GetLocalAttrState();
        PlayerIsMove = PlayerState == EActorState.ActorStateDefault && player.GetLocalAttrVirtualMoveType() != EMoveType.MoveIdle;
        PlayerMoveSpeed = player.GetAttrVirtualMoveVelocity();
        SkillEffectId = player.GetSkillEffectId();
        Raise(ECameraTriggerType.PlayerStateChange, state != PlayerState);
        Raise(ECameraTriggerType.MoveStart, isMoving != PlayerIsMove);
        Raise(ECameraTriggerType.PlayerMoveSpeedChange, !ZMathExtension.FloatEquals(speed, PlayerMoveSpeed));

        (PlayerPosition, PlayerRotation) = (getEntPosition(player), getEntRotation(player));
        PlayerHigh = player.Model?.GetAttrGoNormalHeight() is > 0 and var height ? height : NormalHeight;
        PlayerYAngle = (TargetPos == default ? PlayerRotation : Quaternion.LookRotation(TargetPos - PlayerPosition)).EulerAngles.Y;

        if (NeedLookAtOffset && FocusOf(player) is { } focus)
            KeepFocus(focus, deltaTime);
    }

    /// <summary>The view stays with a target for some time after each skill, as the weapon has it.</summary>
    void KeepFocus(in ProfessionParams focus, float deltaTime)
    {
        var isFar = TargetId > 0 && Vector3.Distance(PlayerPosition, targetPos_) > focus.FocusCancelRange;
        var isOver = LookAtCancelTime < 0;
        LookAtCancelTime -= deltaTime;
        if (PlayerState == EActorState.ActorStateSkill)
            LookAtCancelTime = focus.FocusCheckEndTime;
        NeedLookAtOffset = !isFar && !isOver && PlayerState == EActorState.ActorStateSkill;
        Raise(ECameraTriggerType.SelectTarget, !NeedLookAtOffset);
    }

    /// <summary>The player selected a target with a skill, or let go of it.</summary>
    internal void FocusOnTarget(bool isSelect)
    {
        if (ZEntityMgr.Instance.PlayerEnt is { } player && FocusOf(player) is { } focus)
            LookAtCancelTime = focus.FocusCheckEndTime;
        NeedLookAtOffset = isSelect;
    }

    internal static ProfessionParams? FocusOf(PlayerEnt player) =>
        ProfessionConfigMgr.Instance.TryGetWeaponParamsById(player.GetAttr<int>(EAttrType.AttrProfessionId), player.GetTalentID(), out var focus) ? focus : null;

    public void Raise(ECameraTriggerType trigger, bool happened = true) => CameraEventBit[(int)trigger] |= happened;

    /// <summary>Finds the points of the entity that the state's templates name, once for each change.</summary>
    void Bind()
    {
        if (StateData is not { } data)
            return;
        if (!data.IsBindingWanted)
        {
            Unbind();
            return;
        }
        var (uid, type) = (data.Uid.PrimitiveValue, data.EntType.PrimitiveValue);
        var usual = uid == 0 ? "lookat_point" : "root_point";
        var lookAt = data.BindLookAtPointName.IsUse ? data.BindLookAtPointName.PrimitiveValue : usual;
        var follow = data.FollowToLookAt is { IsUse: true, PrimitiveValue: true } ? lookAt : data.BindFollowPointName.IsUse ? data.BindFollowPointName.PrimitiveValue : usual;
        if ((lookAt, follow, uid, type) == (data.LookAtPointName, data.FollowPointName, data.LastUid, data.LastEntType)
            && (LookAtTransform.BindID != 0 || FollowTransform.BindID != 0))
            return;
        Unbind();
        var entity = uid == 0 ? ZEntityMgr.Instance.PlayerEnt
            : ZEntityMgr.Instance.GetEntity(type, uid) ?? ZEntityMgr.Instance.GetEntity(type, uid, isClient: true);
        if (entity?.Model?.ModelGoComp is not { } body)
            return;
        (data.LookAtPointName, data.FollowPointName, data.LastUid, data.LastEntType) = (lookAt, follow, uid, type);
        LookAtTransform.SetBindTarget(body, lookAt);
        FollowTransform.SetBindTarget(body, follow);
        body.TryBindTransform(lookAt, ref LookAtTransform);
        body.TryBindTransform(follow, ref FollowTransform);
    }

    /// <summary>The next update finds the points anew.</summary>
    public void Unbind()
    {
        LookAtTransform.Unbind();
        FollowTransform.Unbind();
        if (StateData is { } data)
            (data.LastUid, data.LastEntType) = (-1, 0);
    }

    /// <summary>The state is left.</summary>
    public void OnExit() => Unbind();

    /// <summary>End of an update: requests and events hold for one.</summary>
    public void FrameClear()
    {
        CameraStateLast = CameraStateNew = -1;
        (InvokeState, HomeCameraPos, SkillEffectId) = (ECameraState.None, null, 0);
        Array.Clear(CameraEventBit);
        IDList.Clear();
        StopIdList.Clear();
        SwitchList.Clear();
    }

    /// <summary>After the picture was made. What a frame brought does not reach the next.</summary>
    public void LastFrameClear()
    {
        (TargetId, targetPos_, PlayerRotation) = (0, default, Quaternion.Identity);
        CameraRotXDelta = CameraRotYDelta = CameraRollDelta = 0;
    }

    public void AddConfigData(ECameraState state, CameraMovementConfig config, Dictionary<int, RuntimeTemplate> templateDict)
    {
        DataField.AddByConfig(config.DataConfigBaseTemplate, config.id, config.priority, templateDict);
        DataOf(state)?.AddByConfig(config.DataConfigBaseTemplate, config.id, config.priority, templateDict);
    }

    public void RemoveConfigData(ECameraState state, CameraMovementConfig config, Dictionary<int, RuntimeTemplate> templateDict)
    {
        DataField.RemoveByConfig(config.DataConfigBaseTemplate, config.id, config.priority, templateDict);
        DataOf(state)?.RemoveByConfig(config.DataConfigBaseTemplate, config.id, config.priority, templateDict);
    }

    public void RemoveAllConfig()
    {
        DataField.RemoveAll();
        StateData?.RemoveAll();
    }

    public void UpdateDataField(ECameraState state, ECameraTriggerType turn, Dictionary<int, RuntimeTemplate> templateDict)
    {
        DataField.UpdateData(turn, templateDict);
        DataOf(state)?.UpdateData(turn, templateDict);
    }

    public void SetCacheValue(int key, float value) => CacheValueDic[key] = value;

    public float GetCacheValue(float key) => CacheValueDic.GetValueOrDefault((int)key);

    static Vector3 getEntPosition(ZEntity entity) => entity.Model?.ModelGoComp?.ModelScenode is { } ? entity.Model.ModelGoComp.Position : entity.GetLocalAttrVirtualPos();

    static Quaternion getEntRotation(ZEntity entity) => entity.Model?.ModelGoComp?.ModelScenode is { } ? entity.Model.ModelGoComp.Rotation : entity.GetLocalAttrVirtualRot();
}
