/*
 * Gives other code the calls by which interactions are looked up, created, begun, ended and
 * aborted, for the player and for other characters.
 */
using System.Diagnostics.CodeAnalysis;
using Orvex.ZGame.Interaction;

namespace Orvex.ZGame;

public interface IInteractionMgr
{
    Dictionary<(long Uuid, int PosId), ZStaticInteraction> StaticInteractionDict { get; }

    Dictionary<int, HashSet<InteractionTemplate>> TemplateTagSetDict { get; }

    /// <summary>
    /// Note it before waiting and compare afterwards: a different value means that a begin or an
    /// end has come between.
    /// </summary>
    int CurrentBegin { get; }

    bool TryGetInteractionConfig(int id, [NotNullWhen(true)] out InteractionConfig? config);

    bool CheckInteractionIsValid(ZEntity host);

    bool CanInteraction();

    InteractionTemplate CreateTemplate(ZEntity host, InteractionLoadInfo info);

    ZBeHitInteraction CreateBeHitTemplate(ZEntity host, InteractionLoadInfo info);

    InteractionTemplate? GetCharInteractionTemplate(long uuid, int interactionCfgId, ZEntity character);

    /// <summary>
    /// Gives back the template that is already there for uuid and subIndex, or null if the tables
    /// have no such place.
    /// </summary>
    ZStaticInteraction? AddStaticInteractionTemplate(long uuid, int index, int subIndex);

    void TryRemoveStaticInteractionTemplate(long uuid, int subIndex);

    Vector3 GetValidMoveDir(Vector3 moveDir, ZEntity entity);

    float GetInteractionIKOffset(InteractionConfig config, ZEntity character);

    void BeginCharInteractionStage(InteractionTemplate template, ZEntity character);

    void EndCharInteractionStage(InteractionTemplate template, ZEntity character);

    void EndPlayerInteractionStage(InteractionTemplate template);

    void AbortInteractionStage(InteractionTemplate template);

    /// <summary>
    /// Only marks the wish on the player; AbortInteractionStage is the one that undoes the actions
    /// at once.
    /// </summary>
    void AbortPlayerInteraction();
}
