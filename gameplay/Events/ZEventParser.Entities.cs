/*
 * Carries out the moments that touch entities: bubbles, dark looks, effects at a place or on a
 * body, and the player's led or limited movement. The event switches in the other half of the
 * class call in here with a moment, whose int, float and string lists are read by position. The
 * level effect first looks for a place and plays nothing if there is none. Results go out to
 * entities, the effect manager and world attributes. Being led along a path outlasts its event: it
 * holds until a later event with an empty path undoes it.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZEffect;
using VeltEngine;
using Zproto;
using Moment = Zproto.EventData;

namespace Orvex.ZGame;

// Moments that entities have: bubbles, dark looks, effects by their side, the player on a path.
partial class ZEventParser
{
    /// <summary>
    /// Written to the player's default animation state by SetLed: the first while led, the second
    /// once let go.
    /// </summary>
    const int Walking = 191, Standing = 1;

    /// <summary>
    /// Cast straight from the first int of a level effect's moment, so these numbers must stay
    /// equal to those in the event data.
    /// </summary>
    enum Placement { ScenePoint = 1, Entity = 2, Coordinates = 3, Player = 4 }

    /// <summary>Gives somebody something to say.</summary>
    /// <param name="isClient">Only somebody whom the client has made is meant.</param>
    public static void SetNpcBubble(int entId, int flowId, bool isClient)
    {
        var npc = ZEntityMgr.Instance.GetLevelEntity((int)EEntityType.EntNpc, entId, !isClient);
        if (npc?.PureComponents.Has<BubbleFlowComponent>() == true)
            npc.PureComponents.Get<BubbleFlowComponent>().FlowId = flowId;
    }

    public static void CreateClientEntitiesByGroup(int groupId) => ZClientEntityMgr.Instance.CreateClientTriggerEntityGroupLua(groupId);

    public static void RemoveClientEntitiesByGroup(int groupId) => ZClientEntityMgr.Instance.RemoveClientTriggerEntityGroupLua(groupId);

    public static void SetEntityShadowDark(Moment e)
    {
        // Ints are kind, outline, then the ids; the four floats are the rim. Ints 2, 1, 77, 78
        // darken entities 77 and 78 of kind 2 with the outline switched on.
        var (kind, outline, rim) = (e.IntParams[0], e.IntParams[1], e.FloatParams);
        var look = new ModelDarkShadowData(new(0, 0, 0, outline), new(rim[0], rim[1], rim[2], rim[3]), outline == 1) { FresnelColor = default };
        // Looks up with the flag first and without it second, and passes over an id that has no
        // entity or no model.
        foreach (var id in e.IntParams.Skip(2))
            (ZEntityMgr.Instance.GetLevelEntity(kind, id, true) ?? ZEntityMgr.Instance.GetLevelEntity(kind, id))?.Model?.SetAttr(EAttrModelType.EModelDarkShadow, look);
    }

    public static void PlayLevelEffect(Moment e)
    {
        // A missing point or entity ends it here, before a context is rented.
        if (FindPlace(e) is not var (position, rotation))
            return;
        // The offset is read from floats 3 to 5 whatever the placement, so six floats are needed
        // even where the first three go unused. With Coordinates, 10, 0, 5 and 0, 1, 0 give the
        // position 10, 1, 5.
        var context = EffectContext.Rent(e.StrParams[0], EEffectType.Normal, EShowInfoType.EAttack);
        (context.Position, context.Rotation, context.IgnoreCullingLimit) = (position + ReadVector(e.FloatParams, 3), rotation, true);
        ZEffectManager.Instance.AddEffect(context);
    }

    /// <summary>
    /// Null means that the named point, entity or player isn't there, and the caller then plays
    /// nothing.
    /// </summary>
    static (Vector3, Quaternion)? FindPlace(Moment e)
    {
        switch ((Placement)e.IntParams[0])
        {
            // A scene point only has a turn about the upright axis, hence the zeros beside it.
            case Placement.ScenePoint:
                return SceneConfigMgr.Instance.TryGetScenePointEntity(e.IntParams[1], out var point, true)
                    ? (point.Position.ToVector3(), Quaternion.Euler(0, point.Rotation, 0)) : null;
            case Placement.Entity:
                // A second string that parses to a uuid other than 0 wins; otherwise ints 2 and 3
                // name the kind and id. Int 1 isn't read here.
                return PlaceOf(e.StrParams.Count > 1 && long.TryParse(e.StrParams[1], out var uuid) && uuid != 0
                    ? ZEntityMgr.Instance.GetEntity(uuid) : ZEntityMgr.Instance.GetLevelEntity(e.IntParams[2], e.IntParams[3], true));
            case Placement.Coordinates:
                return (ReadVector(e.FloatParams, 0), Quaternion.Identity);
            case Placement.Player:
                return PlaceOf(ZEntityMgr.Instance.PlayerEnt);
            default:
                // An unknown number is not treated as missing: the effect plays at the origin plus
                // its offset.
                return (default, Quaternion.Identity);
        }
    }

    static (Vector3, Quaternion)? PlaceOf(ZEntity? entity) => entity == null ? null : (entity.GetLocalAttrVirtualPos(), entity.GetLocalAttrVirtualRot());

    /// <summary>
    /// Needs three numbers from start onwards; a shorter list throws.
    /// </summary>
    static Vector3 ReadVector(RepeatedField<float> numbers, int start) => new(numbers[start], numbers[start + 1], numbers[start + 2]);

    static void PlayEffect(ZEntity entity, Moment e)
    {
        // Unlike a level effect this one gets no position: it is bound to the part of the entity
        // named by the second string, and the first float limits its time.
        var context = EffectContext.Rent(e.StrParams[0], EEffectType.Normal, EShowInfoType.EAttack);
        (context.BindTrans, context.DestroyTime) = (e.StrParams[1], e.FloatParams[0]);
        ZEffectManager.Instance.AddEffect(entity, context);
    }

    static void SetNpcBubble(Moment e)
    {
        // Matches three or more ints and ignores those after the third; fewer are logged and no
        // bubble changes.
        if (e.IntParams is [var npc, var flow, var isClient, ..])
            SetNpcBubble(npc, flow, isClient == 1);
        else
            ZDebug.LogError("setNpcBubble npc id error");
    }

    /// <summary>Leads the player along a path, looking where it goes, until an event without path lets go.</summary>
    static void MoveAlongPath(string path)
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return;
        if (path.Length == 0)
        {
            ZEntityHelper.DiscardWayPoint(player);
            SetLed(player, false);
            return;
        }
        // Data that gives no way, or one without points, is only logged, so a path that the player
        // already follows stays in force.
        var way = ClientPathWayJSONSerialize.PathWayBinaryDeSerialize(path);
        if (way is { Points.Count: > 0 })
        {
            ZEntityHelper.ApplyWayPoint(way, player);
            SetLed(player, true);
        }
        else
            ZDebug.LogError($"路点数据加载失败，请检查AI配置：Path={path}");
        // Reached with and without points, so an empty way is recycled too; after this way must
        // not be used.
        way?.Recycle();
    }

    /// <summary>
    /// Animation and the rotation mask change together here, so that letting go undoes both.
    /// </summary>
    static void SetLed(PlayerEnt player, bool isLed)
    {
        player.SetAttr(EAttrModelType.EModelDefaultAnimState, isLed ? Walking : Standing);
        PlayerInputController.Instance.IsMaskRot = isLed;
    }

    /// <summary>Which of four directions the player may go, and how fast.</summary>
    static void LimitDirections(Moment e)
    {
        // Both lists must have exactly four entries, because the loop below pairs them by index.
        if (e.IntParams.Count != 4 || e.FloatParams.Count != 4)
        {
            ZDebug.LogError("移动方向限制参数数量错误 必须为4个");
            return;
        }
        var (sides, rates) = (ZList<bool>.Rent(4), ZList<float>.Rent(4));
        for (var i = 0; i < 4; i++)
        {
            sides.Add(e.IntParams[i] == 1);
            rates.Add(e.FloatParams[i]);
        }
        ZWorld.Instance.SetWorldAttr(EAttrLocalType.EJoyStickMaskDirList, sides);
        ZWorld.Instance.SetWorldAttr(EAttrLocalType.EJoyStickOperationDataList, rates);
        // One rate that isn't about 0 is enough: 0, 0, 0.5, 0 gives true, four zeros give false.
        ZWorld.Instance.SetWorldAttr(EAttrLocalType.EIsJoyStickChangeVelocity, e.FloatParams.Any(rate => !Mathf.Approximately(rate, 0)));
        ZList<bool>.Return(ref sides!);
        ZList<float>.Return(ref rates!);
    }
}
