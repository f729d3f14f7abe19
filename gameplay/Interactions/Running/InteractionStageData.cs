using DAraz.Pool;
using Orvex.ZGame.Interaction.Action;

namespace Orvex.ZGame;

/// <summary>How far a character has come with one stage of an interaction.</summary>
public sealed class InteractionStageData : IObjPooled
{
    /// <summary>Its place among all stages of the interaction, of which some have nothing to do here.</summary>
    public int StageIndex { get; set; }

    public EInteractionStageState State { get; set; }

    public List<InteractionActionDataBase> ActionDataList { get; } = [];

    public void OnRent() { }

    public void OnRecycle()
    {
        ActionDataList.Clear();
        State = EInteractionStageState.NotStarted;
    }

    public void Recycle() => ZObjectPool<InteractionStageData>.Shared.Recycle(this);
}
