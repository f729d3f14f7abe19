/*
 * Counts what skills hold while they run, so that a test can compare the counts before and after.
 * Of reads private fields of the managers and of the player through UnsafeAccessor, and Handlers
 * walks the event lists. As a record struct, two results are equal when all their counts are.
 */
using System.Runtime.CompilerServices;
using Orvex.ZGame;
using Zproto;

namespace World.Tests.Fights;

/// <summary>What skills need while they run.</summary>
record struct Leftovers(int Logics, int Statistics, int Processes, int Cooldowns, int OfWorld, int OfPlayer)
{
    /// <summary>
    /// The player must have BuffComp and CDComp. Hits and the world's handlers come from shared
    /// instances, so they also count what other entities caused.
    /// </summary>
    public static Leftovers Of(ZEntity player) => new(LogicsOf(player), Hits(ZHitMgr.Instance).Count, ProcessesOf(player.BuffComp!).Count,
        CooldownsOf(player.GetComponent<CDComp>()!).Count, Handlers(Events(ZWorld.Instance)), Handlers(Events(player)));

    /// <summary>Who listens to the world.</summary>
    public static int OfGame => Handlers(Events(ZWorld.Instance));

    public static int LogicsOf(ZEntity entity) => Blocks(entity.BattleLogicMgr).Count;

    static int Handlers(ZEventDispatcher events)
    {
        // Each entry of the array is the head of a linked list, or null when nobody listens. Lists
        // of 2, 0 and 1 handlers give 3.
        var count = 0;
        foreach (var head in Heads(events))
            for (var node = head; node != null; node = node.next)
                count++;
        return count;
    }

    /// <summary>
    /// The runtime finds the field by this name when the accessor is first called. Renaming the
    /// field still compiles, but the call then throws MissingFieldException.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "blocks_")]
    static extern ref List<LogicRuntimeBlock> Blocks(BattleLogicStageMgr logics);

    /// <summary>
    /// The accessors return references to the live fields, not copies, so callers here read the
    /// counts and change nothing.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "statistics_")]
    static extern ref Dictionary<long, HitStatistics> Hits(ZHitMgr hits);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "processDict_")]
    static extern ref Dictionary<int, Dictionary<EBuffEffectLogicPbType, BuffEffectProcess?>> ProcessesOf(BuffComp buffs);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "cdDatas_")]
    static extern ref List<CDData> CooldownsOf(CDComp cooldowns);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "eventDispatcher_")]
    static extern ref ZEventDispatcher Events(ZWorld world);

    /// <summary>
    /// The parameter has to be ZEntity, the class that declares the field, because an accessor does
    /// not search base classes. A PlayerEnt can still be passed.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "eventDispatcher_")]
    static extern ref ZEventDispatcher Events(ZEntity entity);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "heads")]
    static extern ref ZEventHandlerCloneable?[] Heads(ZEventDispatcher events);
}
