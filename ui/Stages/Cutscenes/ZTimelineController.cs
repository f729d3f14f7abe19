/*
 * Passes calls on to the controller last given to SetData; without one, ChangeModel does nothing
 * and the camera lookup returns false.
 */
using System.Diagnostics.CodeAnalysis;
using Orvex.ZGame.Timeline;

/// <summary>The cutscene on the stage, as scripts see it.</summary>
public sealed class ZTimelineController
{
    TimelineController? timelineController_;

    public void SetData(TimelineController? timelineController) => timelineController_ = timelineController;

    public void ChangeModel(int index, int modelId) => timelineController_?.ChangeModel(index, modelId);

    public bool TryGetCameraBindingItemByName(string name, [NotNullWhen(true)] out ExtraBindingCamera? binding)
    {
        // Assigned first because without a controller the call that would fill it is skipped.
        binding = null;
        return timelineController_?.TryGetCameraBindingItemByName(name, out binding) == true;
    }
}
