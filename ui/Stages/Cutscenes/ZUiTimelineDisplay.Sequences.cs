using DAraz.Pool.Collections;

namespace Orvex.ZUi;

// Several in a row, with the same models.
partial class ZUiTimelineDisplay
{
    /// <summary>What comes after the one that plays.</summary>
    Queue<int> cutscenePlayQueue_ = new();

    /// <summary>Also after one that was skipped the next follows; <see cref="Stop"/> ends them all.</summary>
    /// <param name="finishCallback">after the last has played to its end</param>
    /// <param name="stopCallback">however it ended, also when there was nothing to play</param>
    public void PlaySequence(ZList<int> cutsceneIdList, Action? finishCallback = null, Action? stopCallback = null)
    {
        cutscenePlayQueue_.Clear();
        PlayNext(cutscenePlayQueue_ = new(cutsceneIdList), finishCallback, stopCallback);
    }

    void PlayNext(Queue<int> ids, Action? finishCallback, Action? stopCallback)
    {
        if (!ids.TryDequeue(out var id))
            stopCallback?.Invoke();
        else if (ids.Count == 0)
            Ask(new(id, finishCallback, stopCallback, null));
        else
            Ask(new(id, null, () => PlayNext(ids, finishCallback, stopCallback), null) { Rest = ids });
    }
}
