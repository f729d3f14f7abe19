using Halvor;
using Orvex.Core;
using Zproto;

namespace Orvex.ZGame;

partial class ZViewMgr
{
    const int FramesOfStatic = 8, FramesOfNpc = 4;

    /// <summary>Every how many frames an entity updates. Those out of view are spread over the frames.</summary>
    /// <param name="isCulled">There is nothing of it to see.</param>
    public int GetFrameCount(ZEntity entity, bool isInView, bool isStatic, bool isCulled)
    {
        var rate = GameContext.LogicFrameRate;
        if (!isInView || isCulled)
            return rate + Random.Shared.Next(isStatic ? rate : 0, 2 * rate);
        return !isStatic ? 1 : entity.EntType switch
        {
            EEntityType.EntHouseItem => 1,
            EEntityType.EntNpc => NpcTableBase.Rows.TryGetValue(entity.BaseId, out var npc, true) && npc.IsTurnToPlayer ? 1 : FramesOfNpc,
            _ => FramesOfStatic,
        };
    }
}
