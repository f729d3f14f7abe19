/*
 * Sets up the interactive places of a scene from the table and follows the player in and out of
 * them. StaticInteraction keeps placesAround_ in order of arrival; OfferPlace writes the newest
 * into the player's static ids, which StaticInteractionCheck compares, and has its template made.
 * Templates come from a pool and stay in staticInteractionDict_ until
 * TryRemoveStaticInteractionTemplate or clearPlaces gives them back.
 */
using DAraz.Pool;
using Halvor;
using Orvex.Scene.Interactive;
using Zproto;

namespace Orvex.ZGame;

// Places of the scene that are no entities. They tell when the player comes and goes; one of those around him is offered.
partial class ZInteractionMgr
{
    /// <summary>
    /// The scene is read from the row's id: 12034 / 1000 = 12, so the ids of a scene have to lie
    /// within its own thousand.
    /// </summary>
    const int IdsPerScene = 1000;

    readonly Dictionary<(long Uuid, int PosId), ZStaticInteraction> staticInteractionDict_ = [];
    readonly List<(int Index, int SubIndex)> placesAround_ = [];

    public Dictionary<(long Uuid, int PosId), ZStaticInteraction> StaticInteractionDict => staticInteractionDict_;

    public void ProcessSceneInteractiveObjs(int sceneId)
    {
        // A row can hold several places, with three numbers each in the position columns and one
        // in Radius. Six numbers in Position give two places; the second takes TriggerPosition 3
        // to 5 and Radius 1. The radius is handed over squared.
        var places = new List<InteractiveObj>();
        if (sceneId >= 1)
            foreach (var (id, row) in StaticInteractiveObjectTableBase.Rows)
                if (id / IdsPerScene == sceneId)
                    for (var i = 0; 3 * i < row.Position.Length; i++)
                        places.Add(new(id, i, new(row.TriggerPosition[3 * i], row.TriggerPosition[3 * i + 1], row.TriggerPosition[3 * i + 2]), row.Radius[i] * row.Radius[i]));
        SceneInteractiveMgr.Instance.Setup(places);
    }

    public void StaticInteraction(int index, int subIndex, bool isEnter)
    {
        // Taken out first, so that a place reported twice is listed once and one entered anew
        // moves to the end.
        placesAround_.Remove((index, subIndex));
        if (isEnter)
            placesAround_.Add((index, subIndex));
        OfferPlace();
    }

    public ZStaticInteraction? AddStaticInteractionTemplate(long uuid, int index, int subIndex)
    {
        if (staticInteractionDict_.TryGetValue((uuid, subIndex), out var template))
            return template;
        // The second number of the first entry is the interaction's id. With six numbers in
        // Position subIndex 0 and 1 exist, while 2 gives 3 * 2 >= 6 and so null.
        if (!StaticInteractiveObjectTableBase.Rows.TryGetValue(index, out var row, false)
            || row.InteractionTemplate is not { Length: > 0 } interactions || interactions[0].Length < 2 || 3 * subIndex >= row.Position.Length)
            return null;
        template = ZObjectPool<ZStaticInteraction>.Shared.Rent();
        template.Init(row, subIndex, interactions[0][1], uuid);
        staticInteractionDict_.Add((uuid, subIndex), template);
        return template;
    }

    /// <summary>Unless somebody still uses it, or it is offered to the player.</summary>
    public void TryRemoveStaticInteractionTemplate(long uuid, int subIndex)
    {
        if (staticInteractionDict_.TryGetValue((uuid, subIndex), out var template) && template.InteractionCharUuidSet.Count == 0
            && !(Player is { } player && (player.GetStaticInteractionObjId(), player.GetStaticInteractionPosId()) == (template.ObjId, subIndex)))
        {
            // Out of the dictionary before it goes back to the pool, as it may be rented for
            // another place from then on.
            staticInteractionDict_.Remove((uuid, subIndex));
            template.Recycle();
        }
    }

    static long UuidOfPlace(int index) => ZEntity.EntIdToUuid(EEntityType.EntStaticObject, index);

    /// <summary>The one that the player has come to last. While he uses one, nothing changes.</summary>
    void OfferPlace()
    {
        // What is put off here is made up for by ClearPlayerInteractionStage, which calls this
        // method again at the end.
        if (Player is not { } player || player.GetLocalAttrState() == (int)EActorState.ActorStateInteraction)
            return;
        var last = (Index: player.GetStaticInteractionObjId(), SubIndex: player.GetStaticInteractionPosId());
        // With no place around it is (0, 0), and index 0 means none, so leaving the last place
        // clears the player's ids by the same path.
        var next = placesAround_.Count > 0 ? placesAround_[^1] : default;
        if (last == next)
            return;
        // Set before the old template is let go, because TryRemoveStaticInteractionTemplate keeps
        // the one that the player's ids still name.
        player.SetStaticInteractionObjId(next.Index);
        player.SetStaticInteractionPosId(next.SubIndex);
        if (last.Index != 0 && staticInteractionDict_.TryGetValue((UuidOfPlace(last.Index), last.SubIndex), out var left))
        {
            left.EndTrigger();
            TryRemoveStaticInteractionTemplate(left.HostUuid, last.SubIndex);
        }
        if (next.Index != 0)
            AddStaticInteractionTemplate(UuidOfPlace(next.Index), next.Index, next.SubIndex);
    }

    void clearPlaces()
    {
        placesAround_.Clear();
        if (Player is { } player)
        {
            player.SetStaticInteractionPosId(0);
            player.SetStaticInteractionObjId(0);
        }
        // Templates that are still in use go back too, unlike in
        // TryRemoveStaticInteractionTemplate.
        foreach (var template in staticInteractionDict_.Values)
            template.Recycle();
        staticInteractionDict_.Clear();
    }
}
