/*
 * Maps each event type to the one handler class that may listen to it, and so fixes the number,
 * types and order of its arguments. The static constructor fills the map before the first use, and
 * CheckEventHandler only reads it. The match is by exact class, the same test that the Arguments
 * structs of ZEventDispatcher make when an event is told. A new event therefore needs a line here
 * whose type arguments equal those it is fired with.
 */
using DAraz.Pool.Collections;
using Zproto;
using static Orvex.ZGame.EEventLocalType;

namespace Orvex.ZGame;

/// <summary>
/// Knows the arguments of every event. One that is missing here cannot be listened to.
/// </summary>
public static class ZEventCreator
{
    static readonly Dictionary<EEventLocalType, Type> handlers = [];

    /// <summary>
    /// An event may stand in one list only. A second entry makes Dictionary.Add throw, which fails
    /// the type initializer, and from then on each use of the class throws.
    /// </summary>
    static ZEventCreator()
    {
        // These events carry no arguments; listeners learn only that they happened.
        Add<ZEventHandler>(
            InputRecoverCamera, InputReady, InputWeaponChanged, InputDrop, Login, Logout, MiniMapChanged, UiFollow, PlayerInsightAttrChange, CharEnter, CharExit,
            ContainerDataChanged, UIResolutionChange, ClickUp, QuestZoneDataChanged, DBMViewDataChanged, NpcCheckPush, NpcCheckBeSkill,
            NpcCheckAction, NpcEndTalk, PlayerAutoMoveEnd, LanguageChange, HudLanguageChange, DimensionLayerChange, MoveComplete, MoveGOComplete,
            OnCollide, OnBulletCollide, OnBulletExplosion, RideAnimTemplateLoaded, PlayerModelLoadSucceed, PlayerModelUnload,
            OnStiffStageChanged, OnBreakStageChanged, OnStiffChanged, SceneDimensionLayerBeginChange, ClearPlayerSkillData,
            OnRushChargeAttrChanged, SkillSlotShowOtherCd, OnCollectionBeHit, ModelGoLayerChange, PivotDataChange, UnionElectronicScreenModify,
            HeroDungeonEntranceChange, InputUIEventSystemReady);
        Add<ZEventHandler<bool>>(
            InputJump, InputDash, InputAim, InputFlow, InputGlide, InputMultAction, InputSelfPhoto, InputSwimSprint, InputFishing,
            InputInteraction, ChangeJoystickState, NpcTalkRotateToPlayer, NpcTalkLookAtPlayer, CombatStateChange, LODSwitchVisible, OnHudActive,
            BtnStageChange, ChangeWeaponOnHand, AIEnabled, PauseWorldEcho, LookAtEnable);
        Add<ZEventHandler<int>>(
            InputStopSkill, NpcChangeEmote, NpcChangeTalk, WeatherChange, VisualLayerChange, PlayAnimState, SceneDimensionLayerChanged,
            QTECreate, QTESucess, CallSlotBeginWaitCD, RemoveBattleLogicBlock, KickOff, UnionElectronicScreenReset, SkillStageBreakTiming,
            SkillStageBreakTiming_EStageTrigger_Timer, SkillStageBreakTiming_EStageTrigger_Hit, SkillStageBreakTiming_EStageTrigger_SingingEnd,
            SkillStageBreakTiming_EStageTrigger_StageBegin, SkillStageBreakTiming_EStageTrigger_OffsetCollide,
            SkillStageBreakTiming_EStageTrigger_OnClientBuffEnd, SkillStageBreakTiming_EStageTrigger_OnBtnPress,
            SkillStageBreakTiming_EStageTrigger_OnBtnUp);
        Add<ZEventHandler<long>>(EnterRide, BossRankRefreshed, NpcBeginTalk, ModelLoadFinished, EffectDelete, BossBuffListChange);
        Add<ZEventHandler<float>>(InputZoom, UpdateLoadingProgress, CameraMouseWheel);
        Add<ZEventHandler<Vector2>>(InputMove, InputRotation, InputArrow, ClickDown, CameraViewRot);
        Add<ZEventHandler<ZTouch>>(InputTouch);
        Add<ZEventHandler<string>>(TerrainAudioTagChange, PlayAnimClip);
        Add<ZEventHandler<string[]>>(NpcPlayTalkingAnims);
        Add<ZEventHandler<ZHashSet<long>>>(HateListChange);
        // One struct carries victim, attacker and damage, so the event counts as having a single
        // argument.
        Add<ZEventHandler<DamageEventData>>(OnBeHit);
        Add<ZEventHandler<BreakMatShowData>>(BreakFx);
        Add<ZEventHandler<EModelLoadStatus>>(ModelLoad);
        Add<ZEventHandler<EGlobalConditionType>>(BattleConditionTrigger);
        Add<ZEventHandler<int, bool>>(InputAttack, SelectTarget, PlaySkill);
        // The order of the type arguments matters: a handler for <int, bool>, as in the line
        // before, is another class and does not fit here.
        Add<ZEventHandler<bool, int>>(StaticZoneTrigger);
        Add<ZEventHandler<bool, long>>(PosPointerExistInBattleChange, AlertPosStateChange);
        Add<ZEventHandler<long, bool>>(BossAddOrDelete);
        Add<ZEventHandler<int, int>>(SkillSlotDataChanged, CameraStateChange, BeforeCameraStateExit);
        Add<ZEventHandler<AudioEventData>>(PlayAudio);
        // Signed and unsigned differ as well: a ZEventHandler<long, int> is refused for this
        // event.
        Add<ZEventHandler<ulong, int>>(StopAudio);
        Add<ZEventHandler<RepeatedField<int>, long>>(DBMDatacChanged);
        // Both arguments have one type, so the check cannot notice if they are swapped; sender and
        // listener have to agree on their order. The same goes for other events that repeat a
        // type, such as the two vectors of InputAutoMove.
        Add<ZEventHandler<EMoveType, EMoveType>>(OnMoveTypeChanged);
        Add<ZEventHandler<EEffectChangeState, long>>(EffectChangeState);
        Add<ZEventHandler<EffectContext>>(EffectPlay);
        Add<ZEventHandler<ESkillCostType, int>>(BattleResChanged);
        Add<ZEventHandler<ESkillCostType, List<int>>>(BattleResListChanged);
        Add<ZEventHandler<string, bool>>(StopCDNow);
        Add<ZEventHandler<CDData>>(CreateCD, OnCDBegin);
        Add<ZEventHandler<string, CDCallbackHandler>>(RegisterCDCallbackHandler);
        Add<ZEventHandler<int, SkillControlData?, bool, bool>>(InputSkill, InputSkillUsedForce);
        Add<ZEventHandler<HitEventData>>(OnHit);
        Add<ZEventHandler<int, long, List<double>>>(EActionEvent);
        Add<ZEventHandler<long, string>>(LookAtModel);
        Add<ZEventHandler<int, int, int>>(InputStaticInteraction);
        Add<ZEventHandler<MiniMapEntityInfo, MiniMapEventType>>(MiniMapFlagChanged);
        Add<ZEventHandler<bool, int, PixelMapType>>(PixelBitMapLayerChanged);
        Add<ZEventHandler<long, long, int>>(StopEffectClipByTag);
        Add<ZEventHandler<bool, long, int>>(InteractionEvent);
        Add<ZEventHandler<bool, EAutoMoveType, Vector3, Vector3>>(InputAutoMove);
        Add<ZEventHandler<long, int, int, Vector3>>(InputTempSkill);
        // Four arguments are the longest form in this table.
        Add<ZEventHandler<long, int, bool, float>>(BossSkillProgress);

        // Enters the same class for each event in the list: Add<ZEventHandler<int, bool>> with
        // InputAttack, SelectTarget and PlaySkill makes three entries with one Type. The
        // constraint keeps out classes that the dispatcher's Arguments structs could not take.
        static void Add<THandler>(params ReadOnlySpan<EEventLocalType> types) where THandler : ZEventHandlerCloneable
        {
            // Add rather than the indexer, which would silently let a later entry replace an
            // earlier one.
            foreach (var type in types)
                handlers.Add(type, typeof(THandler));
        }
    }

    /// <summary>
    /// False for null and for a class derived from the expected one, since the runtime types must
    /// be equal. An event that is not in the map throws, whatever the handler is.
    /// </summary>
    public static bool CheckEventHandler(EEventLocalType et, IEventHandler? handler) => handlers.TryGetValue(et, out var type)
        ? handler?.GetType() == type
        : throw new ArgumentException($"invalid EEventLocalType on CheckEventArg, value={et}");
}
