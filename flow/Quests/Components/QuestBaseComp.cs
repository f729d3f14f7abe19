namespace Orvex.ZGame;

/// <summary>Follows the quests for one purpose. Its data belong to a scene.</summary>
public abstract class QuestBaseComp
{
    public virtual void Init() { }

    public virtual void UnInit() { }

    public virtual void ClearDataByQuestId(int questId) { }

    public virtual void OnLeaveScene() { }

    public virtual void OnVisualLayerChanged() { }

    /// <param name="questId">0 for none</param>
    public abstract void OnTrackedQuestChanged(int questId);
}
