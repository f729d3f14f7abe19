namespace Orvex.ZUi;

partial class ZUiRoot
{
    ZHashSet<IWidgetUpdater>? updaters_;

    /// <summary>Those that have their turn in this frame.</summary>
    ZList<IWidgetUpdater>? present_;

    /// <summary>The widget has its first turn in the next frame.</summary>
    public void RegisterUpdater(IWidgetUpdater updater) => updaters_?.Add(updater);

    public void UnregisterUpdater(IWidgetUpdater updater) => updaters_?.Remove(updater);

    /// <summary>A widget may end, start or destroy others, as a press that opens a view does.</summary>
    void UpdateWidgets(float deltaTime)
    {
        if (updaters_ is not { Count: > 0 })
            return;
        foreach (var updater in updaters_)
            present_!.Add(updater);
        for (var i = 0; i < present_?.Count; i++)
        {
            var updater = present_[i];
            if (updaters_?.Contains(updater) != true)
                continue;
            try
            {
                if (updater.UpdateWidget(deltaTime))
                    updaters_?.Remove(updater);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, e.Message);
            }
        }
        present_?.Clear();
    }
}
