/*
 * Keeps one plate alive for trying out the HUD without a server. Awake starts init, which waits
 * for the renderer and then registers an empty title; ShowHudType tears down what is there,
 * registers again and fills the plate for the chosen kind. After that Update moves the break bar
 * and the combat tag along, and LateUpdate reads keys for the camera and the HUD switch. The keys
 * in hudShowInfosDic_ tell Update and the waiting tasks what is on the plate, and compId_ tells
 * under which id it is registered.
 */
using DAraz.Pool;
using Orvex.ZGame;
using VeltEngine;
using static Orvex.EHudTitleType;

namespace Orvex.Hud.Test;

/// <summary>Somebody with a plate over the head, for whom no server has to tell anything.</summary>
public sealed partial class HudTestPlayer : VeltBehaviour
{
    const int LoadedId = 11, FramesBeforeLoad = 100;
    /// <summary>
    /// At 0.33 a second the break bar goes from 1 to 0 in about three seconds.
    /// </summary>
    const float AlertValue = 50, FightAfter = 5, BreakSpeed = 0.33f;

    readonly Dictionary<EHudTitleType, HudTestElement> hudShowInfosDic_ = [];
    readonly Func<Vector3> getPosFunc_;
    readonly Func<float> getAlertFunc_ = static () => AlertValue;
    /// <summary>
    /// 1 until the first load, LoadedId while a plate is registered, 0 after a reset.
    /// </summary>
    long compId_ = 1;
    /// <summary>
    /// testTime_ counts seconds towards the fight tag. testValue_ is what remains of the break bar,
    /// and negative once that show is over.
    /// </summary>
    float testTime_, testValue_ = 1;
    bool testCombat_;

    public bool IsMain;
    public float XSpeed = 5, YSpeed = 5, ZSpeed = 20;
    public Transform? CameraTransform;
    /// <summary>Where the plate is; null for the object's own place.</summary>
    public Transform? hudTran_;
    /// <summary>Says which elements are wanted.</summary>
    public HudNumberTestUI? Data;
    public int monsterId = 10011, npcId = 217, collectId = 10000001, sceneObjId = 101;
    public string npcQuestIcon = "ui/atlas/hud/quest_state/quest_icon_state_referable_1";
    public float BloodPos = 0.6f;
    public EHudTitleType BloodType;

    /// <summary>
    /// The lambda looks at hudTran_ on each call, so an anchor that is set or lost later takes
    /// effect without registering again.
    /// </summary>
    public HudTestPlayer() => getPosFunc_ = () => (hudTran_ ? hudTran_! : Transform).Position;

    public float CurHpBarValue => BloodPos;

    internal IReadOnlyDictionary<EHudTitleType, HudTestElement> GetHudShowInfoDic => hudShowInfosDic_;

    /// <summary>
    /// Read many times for one plate, so callers count on Create giving back the group that the id
    /// already has.
    /// </summary>
    HudLayoutGroups Layout => HudLayoutCacheMgr.Instance.Create(compId_);
    /// <summary>
    /// Only to be used between RegisterTitle and Release; the "!" hides that Get may return null.
    /// </summary>
    HudTitle Title => HudTitleRender.Instance.Get(compId_)!;

    protected override void Awake() => init().Forget();

    public void ShowHudType(int index)
    {
        // Must come before loadHud: it releases by the current id, and would otherwise take down
        // the new plate. An index outside 0 to 4 leaves just the empty title.
        ResetHudEntity();
        loadHud();
        switch (index)
        {
            case 0: refreshNpc(); break;
            case 1: refreshMonster(); break;
            case 2: refreshChar(); break;
            case 3: refreshCollection(); break;
            case 4: refreshSceneObject(); break;
        }
    }

    public void ResetHudEntity()
    {
        // Each release below needs the old compId_, so the fields are set back last. It may also
        // run with nothing loaded, and then passes 1 or 0 as the id.
        hudShowInfosDic_.Clear();
        HudTitleRender.Instance.Release(compId_);
        HudBubbleRender.Instance.EraseTalk(compId_);
        HudPartBloodRender.Instance.RemoveAllPartBlood(compId_);
        HudLayoutCacheMgr.Instance.Remove(compId_);
        HudReviveRender.Instance.ReleaseRevive(compId_);
        HudCombatTagRender.Instance.ReleaseCombatTag(compId_);
        (compId_, testCombat_, testTime_, testValue_) = (0, false, 0, 1);
    }

    public void AddNumber(EHudNumberEffectType type, EDamageHudType subType, bool isBlock, bool isLuck, long number, int count, int minFrame, int maxFrame)
    {
        // The rented object is not returned here; it is handed over to AddHudNumber and must not
        // be touched afterwards. The position is read once, from the object itself and not from
        // hudTran_.
        var param = ZObjectPool<HudNumberAddParam>.Shared.Rent();
        (param.HudParam.Number, param.HudParam.Pos) = (number, Transform.Position);
        (param.HudParam.Tag.IsBlock, param.HudParam.Tag.IsLuck) = (isBlock, isLuck);
        (param.EffectType, param.DamageType, param.Restraint) = (type, subType, EElementalRestraint.Up);
        (param.SubCount, param.MiniFrame, param.MaxFrame) = (count, minFrame, maxFrame);
        HudNumberRender.Instance.AddHudNumber(param).Forget();
    }

    async VeltTask init()
    {
        for (var i = 0; i < FramesBeforeLoad; i++)
            await VeltTask.NextFrame();
        while (!HudRenderMgr.Instance.IsRunning)
            await VeltTask.NextFrame();
        // Somebody may have chosen a kind meanwhile.
        if (this && compId_ != LoadedId)
            loadHud();
    }

    void loadHud()
    {
        compId_ = LoadedId;
        // Read only for its effect: it creates the layout for the id set one line above.
        _ = Layout;
        HudTitleRender.Instance.RegisterTitle(compId_, 0, getPosFunc_, false);
    }

    protected override void Update()
    {
        // The clock stands at zero until a combat tag or a revive mark is on the plate.
        if (!hudShowInfosDic_.ContainsKey(EEntCombatTag) && !hudShowInfosDic_.ContainsKey(ERevive))
            testTime_ = 0;
        testTime_ += Time.DeltaTime;
        // Turns the alert into a fight once, after five seconds; testCombat_ blocks it until the
        // next reset.
        if (!testCombat_ && testTime_ > FightAfter && hudShowInfosDic_.TryGetValue(EEntCombatTag, out var tag))
        {
            HudCombatTagRender.Instance.AddCombatTag(compId_, tag.Group!, ECombatTag.Fight, getPosFunc_, null);
            testCombat_ = true;
        }
        // The order counts: testValue_ falls only while EUnBreak is on the plate, and Title is
        // asked only while the value is not negative. At 60 frames a second each step is 0.0055.
        if (!hudShowInfosDic_.ContainsKey(EUnBreak) || (testValue_ -= BreakSpeed * Time.DeltaTime) < 0 || !Title.ContainsTitle(EUnBreak))
            return;
        var (progress, type, time) = getCurUnBreak();
        Title.SetBreak(progress, type, time, true);
    }

    protected override void LateUpdate()
    {
        if (CameraTransform)
            CameraTransform!.Position += new Vector3(
                Axis(KeyCode.D, KeyCode.A) * XSpeed, Axis(KeyCode.W, KeyCode.S) * YSpeed, Input.ScrollDelta.Y * ZSpeed) * Time.DeltaTime;
        if (Input.GetKeyDown(KeyCode.P))
            HudMgr.Instance.IsActive = true;
        if (Input.GetKeyDown(KeyCode.O))
            HudMgr.Instance.IsActive = false;
    }

    protected override void OnDestroy()
    {
        // A reset calls the renderers, so it is left out when they no longer run.
        if (HudRenderMgr.Instance.IsRunning)
            ResetHudEntity();
    }

    /// <summary>It empties once, then flickers.</summary>
    (float Progress, UnBreakType Type, float FlickTime) getCurUnBreak()
    {
        // Within 0.01 of zero the bar counts as empty. A value of 0.004 gives (1, Flick, 5)
        // instead of itself.
        if (MathF.Abs(testValue_) >= 0.01f)
            return (testValue_, UnBreakType.Default, 5);
        // Calling this changes state: with -1 the next Update falls below zero and leaves the
        // flicker alone.
        testValue_ = -1;
        return (1, UnBreakType.Flick, 5);
    }

    /// <summary>
    /// Gives 1, -1, or 0 when neither or both keys are held.
    /// </summary>
    static float Axis(KeyCode more, KeyCode less) => (Input.GetKey(more) ? 1 : 0) - (Input.GetKey(less) ? 1 : 0);
}
