/*
 * Lists the stage data of an interaction. The list is rented with the first entry, kept when
 * cleared and returned by Dispose; add through the stored component, not a copy.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public partial struct InteractionStageDataComponent : IDisposable
{
    public readonly ZList<IObjPooled>? StageDataList => stageDataList_;

    public void AddInteractionStageData(IObjPooled interactionStageData) =>
        (stageDataList_ ??= ZList<IObjPooled>.Rent(recyclePooledObj: true)).Add(interactionStageData);

    public readonly void ClearInteractionStageData() => stageDataList_?.Clear();

    public void Dispose() => ZList<IObjPooled>.Return(ref stageDataList_);
}
