/*
 * Ends a quest's path effect as a pooled command that Rent fills and Execute runs.
 */
using DAraz.Pool;
using Orvex.ZEffect;
using Orvex.ZGame;

namespace Weftwright.Logic;

public sealed class StopQuestPathEffectCommand : IFlowActionCommand, IObjPooled
{
    static readonly ZObjectPool<StopQuestPathEffectCommand> pool_ = new(() => new StopQuestPathEffectCommand(), 0, 0);

    public string PathName { get; private set; } = "";
    public int QuestId { get; private set; }

    public static StopQuestPathEffectCommand Rent(int questId, string pathName)
    {
        var command = pool_.Rent();
        (command.QuestId, command.PathName) = (questId, pathName);
        return command;
    }

    public void Execute()
    {
        // StopEffect knows the path by name alone, so it is called only if the quest manager
        // reports the removal for this quest.
        if (QuestMgr.Instance.RemovePathEffect(QuestId, PathName))
            ZPathEffectMgr.Instance.StopEffect(PathName);
    }

    public void OnRent() { }

    /// <summary>
    /// Lets go of the string while pooled; QuestId stays until the next Rent.
    /// </summary>
    public void OnRecycle() => PathName = "";

    public void Recycle() => pool_.Recycle(this);
}
