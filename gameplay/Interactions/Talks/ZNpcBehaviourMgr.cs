/*
 * Keeps the uuid of the npc in the current talk and a list of other npcs drawn into it, and passes
 * talk commands on to them as local events. BeginTalk has to come first, since Current is looked
 * up through the uuid it stores. Rotate and look commands go through Take, which adds further npcs
 * to the list, and EndTalk tells both the partner and the list before forgetting them. The
 * dialogue camera is aimed from the same uuid unless another is given.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Remembers whom the player talks with, and lets people take part in it.</summary>
public sealed class ZNpcBehaviourMgr : ZSingleton<ZNpcBehaviourMgr>, ILifecycle
{
    /// <summary>What the dialogue's camera looks at.</summary>
    const int Npc = 0, Player = 1, Both = 2;

    /// <summary>Others who have turned to the player.</summary>
    readonly List<long> curTalkRotatedNpc = [];

    /// <summary>0 for nobody.</summary>
    public long CurInteractiveId { get; private set; }

    static ZEntityMgr Entities => ZEntityMgr.Instance;

    /// <summary>
    /// Looked up on each use, so an npc that has gone in the meantime gives null and the event is
    /// dropped.
    /// </summary>
    ZEntity? Current => Entities.GetEntity(CurInteractiveId);

    public void Init() { }

    /// <summary>
    /// Forgets the others without firing NpcEndTalk at them.
    /// </summary>
    public void UnInit() => curTalkRotatedNpc.Clear();

    public void BeginTalk(long npcUuid) => CurInteractiveId = npcUuid;

    public void EndTalk()
    {
        CameraManager.Instance.CloseDialogCamera();
        // Must come before the uuid is set to 0, because Current is found through it.
        Current?.FireEvent(EEventLocalType.NpcEndTalk);
        CurInteractiveId = 0;
        foreach (var uuid in curTalkRotatedNpc)
            Entities.GetEntity(uuid)?.FireEvent(EEventLocalType.NpcEndTalk);
        curTalkRotatedNpc.Clear();
    }

    /// <param name="npcUuid">0 for whom the player talks with</param>
    public void SetDialogCameraByConfigId(int id, long npcUuid)
    {
        if (Entities.PlayerEnt?.Model is not { } player || !DialogueCameraTableBase.Rows.TryGetValue(id, out var row))
            return;
        // The player's position is the default, used for Player and for values the switch does not
        // name. With Both, a player at (0, 0, 0) and an npc at (4, 0, 2) give (2, 0, 1).
        var center = player.GetLookAtPosition();
        if (Entities.GetEntity(npcUuid == 0 ? CurInteractiveId : npcUuid)?.Model is { } npc)
            center = row.AimTargetCharacter switch
            {
                Npc => npc.GetLookAtPosition(),
                Both => (center + npc.GetLookAtPosition()) / 2,
                _ => center,
            };
        else if (row.AimTargetCharacter != Player)
            return;
        CameraManager.Instance.SwitchDialogCamera(center, row.TemplateIds);
    }

    /// <summary>Has time for the player, and goes on later with what it did before.</summary>
    public void SwitchNpcState(ZEntity? npc)
    {
        if (npc is not { IsDestroying: false })
            return;
        // Called before EnterState, while the state machine is still in the state the npc comes
        // from.
        npc.StateMachine.BakeState();
        if (npc.StateMachine.CurrentState != EActorState.ActorStateInteraction)
            npc.StateMachine.EnterState(EActorState.ActorStateInteraction);
    }

    public void ChangeTalkingAction(int actionId) => Current?.FireEvent(EEventLocalType.NpcChangeTalk, actionId);

    public void ChangeTalkingEmote(int emoteId) => Current?.FireEvent(EEventLocalType.NpcChangeEmote, emoteId);

    public void TalkingNpcPlayAnims(string[]? anims)
    {
        // Null and an empty array fire nothing.
        if (anims is { Length: > 0 })
            Current?.FireEvent(EEventLocalType.NpcPlayTalkingAnims, anims);
    }

    /// <summary>
    /// Takes the npc's id within the level, not its uuid; Take finds the entity for it.
    /// </summary>
    public void NpcTalkRotateToPlayer(int npcUid, bool isOn) => Take(npcUid, isOn, EEventLocalType.NpcTalkRotateToPlayer);

    public void NpcTalkLookAtPlayer(int npcUid, bool isOn) => Take(npcUid, isOn, EEventLocalType.NpcTalkLookAtPlayer);

    public void CallSkill() => CallAll(EEventLocalType.NpcCheckBeSkill);

    public void CallPush() => CallAll(EEventLocalType.NpcCheckPush);

    public void CallAction() => CallAll(EEventLocalType.NpcCheckAction);

    /// <summary>Degrees a second.</summary>
    public static float GetNpcLookAtRateSpeed(bool isFast)
    {
        // Index 0 is the slow speed and 1 the fast one: {90, 180} gives 180 for isFast. Null or a
        // shorter array is logged and gives 0.
        if (ZGlobalMgr<Global>.Instance.LookAtRateSpeed is { Length: >= 2 } speeds)
            return speeds[isFast ? 1 : 0];
        ZDebug.LogError("LookAtRateSpeed IsNull or Length small 2");
        return 0;
    }

    void Take(int npcUid, bool isOn, EEventLocalType what)
    {
        if (Entities.GetLevelEntity((int)EEntityType.EntNpc, npcUid, true) is not { } npc)
            return;
        // Each npc is listed once, however many commands reach it, and the partner never is, as
        // EndTalk tells him separately. Switching off does not take an npc from the list, so it
        // still gets NpcEndTalk.
        if (isOn && npc.Uuid != CurInteractiveId && !curTalkRotatedNpc.Contains(npc.Uuid))
        {
            curTalkRotatedNpc.Add(npc.Uuid);
            SwitchNpcState(npc);
        }
        npc.FireEvent(what, isOn);
    }

    /// <summary>Each knows for itself whether it is near enough to care.</summary>
    static void CallAll(EEventLocalType what)
    {
        foreach (var who in ZEntityMgr.Instance.EntityDict.Values)
            if (who.EntType == EEntityType.EntNpc)
                who.FireEvent(what);
    }
}
