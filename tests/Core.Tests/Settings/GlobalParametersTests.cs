/*
 * Checks the sync limits chosen for a frame rate: 45 still gives 120, 44 gives 240.
 */
using Orvex.Core;

namespace Core.Tests;

public class GlobalParametersTests
{
    [Theory]
    [InlineData(false, 45, 120)]
    [InlineData(false, 44, 240)]
    [InlineData(true, 60, 1200)]
    public void Long_frames_and_loading_apply_more_changes_at_once(bool isLoading, int frameRate, int expected)
    {
        GlobalParameters.UpdatePerFrameSyncCountWhenChangeFrameRate(isLoading, frameRate);
        Assert.Equal((expected, expected), (GlobalParameters.MaxSyncLodCount, GlobalParameters.MaxSyncRendererCount));
        // The limits are static and would otherwise keep the last case's values.
        GlobalParameters.UpdatePerFrameSyncCountWhenChangeFrameRate(false, 60);
    }
}
