using Orvex.ZGame;

namespace Orvex;

/// <summary>How far the loading screen's bar has come after each part of a change of scene.</summary>
public static class LoadingProgress
{
    public const float PROGRESS_READY_COMPLETE = 0.1f, PROGRESS_BEGIN_LOADSCENE = 0.15f, PROGRESS_SCENE_COMPLETE = 0.4f,
        PROGRESS_VEGETATION_COMPLETE = 0.45f, PROGRESS_PLAYER_COMPLETE = 0.5f, PROGRESS_TERRAIN_COMPLETE = 0.55f,
        PROGRESS_STREAMING_PHYSICS_COMPLETE = 0.6f, PROGRESS_ALL_PHYSICS_COMPLETE = 0.65f, PROGRESS_STREAMING_COMPLETE = 0.7f,
        PROGRESS_ALL_SCENE_COMPLETE = 0.75f, PROGRESS_ENTITY_COMPLETE = 0.95f, PROGRESS_ALL_COMPLETE = 1;

    public static void Report(float progress) => ZWorld.Instance.FireWorldEvent(EEventLocalType.UpdateLoadingProgress, progress);
}
