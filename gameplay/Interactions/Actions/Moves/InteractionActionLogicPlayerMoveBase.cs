/*
 * Carries a walk from check to end; subclasses supply the spot by overriding
 * GetTargetPosByActionData. OnCheck finds it and stores it in the data, OnBegin hands it to
 * CtrlAutoMoveComp through the character's local attributes, and CanEnd waits for EAutoMoveEnd.
 * OnEnd stops the walk, also after an abort. For synced characters no walk is started here:
 * SyncStageBegin finds the spot and SyncStageEnd puts them on it.
 */
using Orvex.Utility;
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Walks to a spot that its kinds find.</summary>
[RegisterService]
public class InteractionActionLogicPlayerMoveBase : InteractionActionLogicBase, IInteractionActionLogicUpdate
{
    /// <summary>To where the player can get from where he is.</summary>
    const bool ClimbsSteps = true;

    protected override bool OnCheck(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        // A flag left from an earlier walk would let CanEnd pass at once.
        character.SetAttr(EAttrLocalType.EAutoMoveEnd, false);
        return data is not InteractionActionMoveBaseData move || Find(move, template, character);
    }

    public virtual void Update(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    /// <summary>Riders stay where they are.</summary>
    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        data is not InteractionActionMoveBaseData || character.IsRiding || character.GetAttr<bool>(EAttrLocalType.EAutoMoveEnd);

    protected override void OnEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        character.SetAttr(EAttrLocalType.EAutoMoveType, (int)EAutoMoveType.ENone);
        character.SetAttr(EAttrLocalType.EAutoMoveTargetDir, Vector3.Zero);
        character.SetAttr(EAttrLocalType.EAutoMoveTargetPos, Vector3.Zero);
        // An abort may come before any walk began, so only an initialized component is shut down.
        if (character.GetComponent<CtrlAutoMoveComp>() is { IsInitialized: true } walk)
            walk.UnInit(EActorState.ActorStateDefault);
    }

    protected override void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnEnd(data, template, character);

    public override void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        if (data is InteractionActionMoveBaseData move)
            Find(move, template, character);
    }

    /// <summary>Who has walked there is there.</summary>
    public override void SyncStageEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        // Without a valid spot TargetPos and MoveDir can't be relied on, so the character isn't
        // moved.
        if (data is InteractionActionMoveBaseData { IsValid: true } move && character.MoveModuleComp?.MoveContext is { } context)
            context.SetSimpleMove(move.TargetPos, EMoveOption.EStickGround, true).SetSimpleRotate(ZMathExtension.LookRotation(move.MoveDir), true);
    }

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        // While the seat is still open no walk starts here; a subclass can call Walk once it is
        // known.
        if (data is InteractionActionMoveBaseData { NeedWaitInteractionSeat: false } move)
            Walk(move, character);
    }

    protected virtual bool GetTargetPosByActionData(InteractionActionMoveBaseData data, InteractionTemplate template, ZEntity character) => true;

    /// <summary>
    /// The result is also kept in IsValid, on which SyncStageEnd depends, so look for spots through
    /// this method.
    /// </summary>
    protected bool Find(InteractionActionMoveBaseData data, InteractionTemplate template, ZEntity character) =>
        data.IsValid = GetTargetPosByActionData(data, template, character);

    protected static void Walk(InteractionActionMoveBaseData data, ZEntity character)
    {
        if (character.IsRiding || character.GetComponent<CtrlAutoMoveComp>() is not { } walk)
            return;
        // The attributes are written before Init, so that they are in place when the walk starts.
        character.SetAttr(EAttrLocalType.EAutoMoveType, (int)EAutoMoveType.EMoveToTargetPos);
        character.SetAttr(EAttrLocalType.EAutoMoveTargetDir, data.MoveDir);
        character.SetAttr(EAttrLocalType.EAutoMoveTargetPos, data.TargetPos);
        character.SetAttr(EAttrLocalType.EAutoMoveCheckCollision, true);
        walk.Init(EActorState.ActorStateDefault);
    }

    /// <summary>
    /// Returns the current position if way is zero or physics finds no target, so a step that can't
    /// be made means staying put. A character without a model counts as radius 0.
    /// </summary>
    protected static Vector3 Reach(ZEntity character, in Vector3 way)
    {
        var position = character.GetLocalAttrVirtualPos();
        return way != Vector3.Zero && ZPhysics.TryGetMoveTargetPos(position, way, ClimbsSteps, character.Model?.GetAttrGoRadius() ?? 0, out var target) ? target : position;
    }
}
