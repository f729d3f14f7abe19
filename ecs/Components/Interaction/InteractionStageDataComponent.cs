using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>The stages of the interaction under way. It owns their data, which are made above this layer.</summary>
public struct InteractionStageDataComponent : IDisposable
{
    public int CurStageIndex;
    ZList<IObjPooled>? stageDataList_;

    public readonly ZList<IObjPooled>? StageDataList => stageDataList_;

    public void AddInteractionStageData(IObjPooled interactionStageData) =>
        (stageDataList_ ??= ZList<IObjPooled>.Rent(recyclePooledObj: true)).Add(interactionStageData);

    public readonly void ClearInteractionStageData() => stageDataList_?.Clear();

    public void Dispose() => ZList<IObjPooled>.Return(ref stageDataList_);
}
