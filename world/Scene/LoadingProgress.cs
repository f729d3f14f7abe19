using Orvex.ZGame;

namespace Orvex;

/// <summary>How far the loading screen's bar has come after each part of a change of scene.</summary>
public static class LoadingProgress
{
    public const float Ready = 0.1f, BeginLoadScene = 0.15f, Scene = 0.4f, Vegetation = 0.45f, Player = 0.5f, Terrain = 0.55f,
        StreamingPhysics = 0.6f, AllPhysics = 0.65f, Streaming = 0.7f, AllScene = 0.75f, Complete = 1;

    public static void Report(float progress) => ZWorld.Instance.FireWorldEvent(EEventLocalType.UpdateLoadingProgress, progress);
}
