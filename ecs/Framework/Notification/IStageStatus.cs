namespace Orvex;

/// <summary>How far a change of scene is.</summary>
public interface IStageStatus
{
    bool IsSwitching { get; }
    bool IsLoading { get; }
    bool IsResLoaded { get; }
}
