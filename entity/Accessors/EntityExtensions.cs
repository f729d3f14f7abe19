/*
 * Answers questions about an entity's action, emote and movement, resets shared values such as the
 * magnetic user count, and reads a player's home and community ids. Writes go through
 * AttrComponentUtil.GetWriter after a check that the component exists, so entities without it are
 * skipped. The two id getters walk a chain of null checks and fall back to 0 when any link is
 * missing.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Values that several systems share. Kinds of entities that do not have one read 0 and ignore changes.</summary>
public static class EntityExtensions
{
    /// <summary>
    /// An action counts if it has a positive id or, failing that, a name, so one that is known by
    /// name only is found too.
    /// </summary>
    public static bool HasAttrAction(this ZEntity entity) =>
        entity.PureComponents.Has<AttrActionComponent>() && entity.PureComponents.Get<AttrActionComponent>() is var action
        && (action.Id > 0 || !string.IsNullOrEmpty(action.LongName));

    public static bool HasAttrEmote(this ZEntity entity) =>
        entity.PureComponents.Has<AttrEmoteComponent>() && entity.PureComponents.Get<AttrEmoteComponent>().Id > 0;

    public static EMoveType GetAttrMoveType(this ZPureEntity entity) => (EMoveType)entity.PureComponents.Get<AttrMoveComponent>().MoveType;

    /// <param name="maxValue">-1 leaves it as it is.</param>
    public static void SetMagneticUserCnt(this ZEntity entity, int value, int maxValue)
    {
        if (!entity.PureComponents.Has<AttrMagneticUserCntComponent>())
            return;
        using var writer = AttrComponentUtil.GetWriter<AttrMagneticUserCntComponent>(entity);
        writer.Value.Value = value;
        if (maxValue != -1)
            writer.Value.MaxValue = maxValue;
    }

    /// <summary>
    /// The maximum becomes 0 as well, since only -1 would keep it.
    /// </summary>
    public static void ResetMagneticUserCnt(this ZEntity entity) => SetMagneticUserCnt(entity, 0, 0);

    public static void ResetSingGuide(this ZEntity entity)
    {
        if (!entity.PureComponents.Has<SingGuideComponent>())
            return;
        using var writer = AttrComponentUtil.GetWriter<SingGuideComponent>(entity);
        // The whole value is replaced, so every field but Forward falls back to its default.
        writer.Value = new() { Forward = true };
    }

    public static void ResetWaterInfo(this ZEntity entity) => entity.SetWaterInfo(0, 0, default);

    /// <summary>0 until the character's data have come.</summary>
    public static long GetHomeId(this PlayerEnt player) => player.PureComponents.Get<CharDataComponent>().Data?.CommunityHomeInfo?.HomelandId ?? 0;

    /// <inheritdoc cref="GetHomeId"/>
    public static long GetCommunityId(this PlayerEnt player) => player.PureComponents.Get<CharDataComponent>().Data?.CommunityHomeInfo?.CommunityId ?? 0;
}
