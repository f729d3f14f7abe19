/*
 * Decides on each frame whether the fight panel is visible. Init and UnInit are guarded by
 * initDirty_, so Awake, OnDestroy and an owner may all call them. The camera event only sets a
 * flag, which Update reads before anything else.
 */
using Orvex.ZGame;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZUi;

/// <summary>Shows its panel while the player fights, and half a second longer.</summary>
public sealed class ZBattleFightResHandler : VeltBehaviour, IWidget
{
    const float Stay = 0.5f;

    [SerializeField] ZWidget? bg_;

    readonly ZEventHandler<int, int> onCameraStateChange_;
    bool initDirty_, cameraStateFlag_;

    /// <summary>Since the player stopped fighting, as far as that matters.</summary>
    public float hideCacheTime_;

    public ZBattleFightResHandler() => onCameraStateChange_ = new(onCameraStateChange);

    public string DefaultName => nameof(ZBattleFightResHandler);
    public string ShortName => "battleResHandler";

    public void Init()
    {
        if (initDirty_)
            return;
        (initDirty_, hideCacheTime_, cameraStateFlag_) = (true, 0, false);
        Show(false);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.CameraStateChange, onCameraStateChange_);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        (initDirty_, hideCacheTime_) = (false, 0);
        Show(false);
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.CameraStateChange, onCameraStateChange_);
    }

    public void ClearAll() { }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void Update()
    {
        // The first case that fits wins: in the Position camera state, or with profession 0, the
        // panel goes at once, fight or not.
        if (cameraStateFlag_)
            Show(false);
        else if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        else if (player.GetAttr<int>(EAttrType.AttrProfessionId) == 0)
            Show(false);
        else if (player.GetIsInCombat() || player.GetLocalAttrInBattleShow())
        {
            Show(true);
            hideCacheTime_ = 0;
        }
        else if (hideCacheTime_ <= Stay)
            hideCacheTime_ += Time.DeltaTime;
        else
            Show(false);
    }

    void onCameraStateChange(int lastState, int newState) => cameraStateFlag_ = newState == (int)ECameraState.Position;

    void Show(bool isShown)
    {
        if (bg_)
            bg_!.SetVisible(isShown, true);
    }
}
