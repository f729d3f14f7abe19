/*
 * Tells whether an entity is in combat and whether it stands as if it were, which are stored
 * apart. Each question goes to the local component first and falls back if that is missing: the
 * stance to the combat state, and the combat state to the attribute. Setters write the component
 * and publish events for those who must react, and models answer mostly through their host entity.
 */
using Orvex.ZAdare;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

public static partial class EntityAttrExtensions
{
    /// <param name="time">of the server, in milliseconds</param>
    public static void SetLocalCombatData(this ZEntity entity, bool isEnterCombat, long time)
    {
        using var writer = entity.PureComponents.Write<CombatStateComponent>();
        ref var combat = ref writer.Value;
        // Only the time that belongs to the change is set: entering leaves the last ExitTime as it
        // was, and leaving keeps EnterTime.
        combat.InCombat = isEnterCombat;
        (isEnterCombat ? ref combat.EnterTime : ref combat.ExitTime) = time;
        // The stance of everything but characters follows the combat state, so their default
        // animation must be chosen anew.
        if (entity.EntType != EEntityType.EntChar)
            GlobalBroker.GetPublisher<RefreshModelDefaultAnimStateEvent>().Publish(new(entity.Model));
    }

    /// <summary>
    /// If the component is there it decides alone, even when it says false; the attribute is not
    /// asked as well.
    /// </summary>
    public static bool GetIsInCombat(this ZEntity entity) =>
        entity.PureComponents.Has<CombatStateComponent>() ? entity.PureComponents.Get<CombatStateComponent>().InCombat
        : entity.GetAttr<int>(EAttrType.AttrCombatState) > 0;

    /// <param name="stateValue">what the music plays for, whatever the battle; empty for nothing</param>
    public static void SetOverrideCombatState(this ZEntity entity, string? stateValue)
    {
        // Set through Get and not through a writer, so ZAdareMgr is told directly.
        entity.PureComponents.Get<AudioComponent>().OverrideCombatState = stateValue;
        ZAdareMgr.Instance.RefreshOverrideCombatState(entity, stateValue);
    }

    /// <summary>Whether the entity stands as if in battle.</summary>
    public static bool GetLocalAttrInBattleShow(this ZEntity entity) =>
        entity.PureComponents.Has<LocalAttrInBattleShowComponent>() ? entity.PureComponents.Get<LocalAttrInBattleShowComponent>().InBattleShow
        : entity.GetIsInCombat();

    public static void SetLocalAttrInBattleShow(this ZEntity entity, bool inBattleShow)
    {
        if (!entity.PureComponents.Has<LocalAttrInBattleShowComponent>())
            return;
        // Compares first, so that only a real change opens a writer. Setting true again on the
        // player stores nothing but publishes the event that resets the time; setting false again
        // does nothing.
        if (inBattleShow != entity.GetLocalAttrInBattleShow())
        {
            using var writer = entity.PureComponents.Write<LocalAttrInBattleShowComponent>();
            writer.Value.InBattleShow = inBattleShow;
        }
        else if (inBattleShow && entity.IsPlayer)
            GlobalBroker.GetPublisher<InBattleShowResetTimeEvent>().Publish(new(entity));
    }

    /// <summary>Characters show what was set; all others stand as they fight.</summary>
    public static bool GetAttrModelInBattleShow(this ZModel model) =>
        model.Host is { } host && host.EntType != EEntityType.EntChar ? host.GetIsInCombat()
        : model.PureComponents.Get<ModelAttrModelInBattleShowComponent>().Value;

    public static bool GetAttrIsHoldWeapon(this ZModel model) => model.Host is { IsPlayer: true } host && host.GetHoldWeaponShow();

    /// <summary>
    /// A missing model or host gives 0.
    /// </summary>
    public static int GetAttrState(this ZModel? model) => model?.Host?.GetAttrState() ?? 0;
}
