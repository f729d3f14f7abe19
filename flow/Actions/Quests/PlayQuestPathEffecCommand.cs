/*
 * Plays a path effect for a quest as a pooled command: Rent fills an instance, Execute enters the
 * effect with the quest manager and then plays it, and Recycle gives the instance back.
 */
using DAraz.Pool;
using Orvex.ZEffect;
using Orvex.ZGame;

namespace Weftwright.Logic;

public sealed class PlayQuestPathEffecCommand : IFlowActionReversibleQuestCommand, IObjPooled
{
    static readonly ZObjectPool<PlayQuestPathEffecCommand> pool_ = new(() => new PlayQuestPathEffecCommand(), 0, 0);

    int questId_;

    public string PathName { get; private set; } = "";
    public int StartPoint { get; private set; }
    public int EndPoint { get; private set; }
    public float Speed { get; private set; }
    public bool IsPlayOnce { get; private set; }

    public static PlayQuestPathEffecCommand Rent(int questId, string pathName, int startPoint, int endPoint, float speed, bool isPlayOnce)
    {
        var command = pool_.Rent();
        (command.questId_, command.PathName, command.StartPoint, command.EndPoint, command.Speed, command.IsPlayOnce) = (questId, pathName, startPoint, endPoint, speed, isPlayOnce);
        return command;
    }

    public void Execute()
    {
        QuestMgr.Instance.SetPathEffect(questId_, PathName);
        ZPathEffectMgr.Instance.PlayEffect(PathName, StartPoint, EndPoint, Speed, IsPlayOnce, 0);
    }

    /// <summary>
    /// Only the path name is compared, so a stop for the same path counts as the opposite whichever
    /// quest it carries.
    /// </summary>
    public bool IsOpposite(IFlowActionCommand? other) => other is StopQuestPathEffectCommand stop && stop.PathName == PathName;

    public void OnRent() { }

    /// <summary>
    /// Lets go of the string while the instance lies in the pool; Rent overwrites the numbers
    /// anyway.
    /// </summary>
    public void OnRecycle() => PathName = "";

    public void Recycle() => pool_.Recycle(this);
}
