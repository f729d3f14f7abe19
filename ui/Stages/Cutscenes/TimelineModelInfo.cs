using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>A model that plays a part in the next cutscene on the stage.</summary>
sealed class TimelineModelInfo(int modelId, ZModel model, bool isShared)
{
    public readonly int ModelId = modelId;
    public readonly ZModel Model = model;
    /// <summary>Plays all parts of its number, not only the first that asks.</summary>
    public readonly bool IsShared = isShared;
    public bool IsUsed;
}
