namespace Halvor.Rendering;

/// <summary>Lets lamps of a scene change together when something happens there: at once side by side, or one change after the other.</summary>
public sealed partial class LightAnimEventMgr : VeltBehaviour
{
    public Dictionary<string, LightsNode> LightAnims = [];

    readonly Queue<(string Name, LightsNode Lights)> playQueue_ = new();
    readonly Dictionary<string, LightsNode> playList_ = [];
    readonly List<string> playKey_ = [];
    LightsNode? playingParam_;

    /// <summary>One that is under way takes its whole time anew, from where the lamps are.</summary>
    /// <param name="queue">waits until those before it are over</param>
    public void PlayLightEffect(string aniName, bool queue)
    {
        if (!LightAnims.TryGetValue(aniName, out var lights))
            return;
        if (queue)
            playQueue_.Enqueue((aniName, lights));
        else
        {
            lights.Start(aniName);
            playList_[aniName] = lights;
        }
    }

    protected override void Update()
    {
        if (playingParam_ is { } playing)
        {
            playing.Update();
            if (playing.IsEnd)
                playingParam_ = null;
        }
        else if (playQueue_.TryDequeue(out var next))
            (playingParam_ = next.Lights).Start(next.Name);
        if (playList_.Count == 0)
            return;
        playKey_.Clear();
        playKey_.AddRange(playList_.Keys);
        foreach (var name in playKey_)
        {
            playList_[name].Update();
            if (playList_[name].IsEnd)
                playList_.Remove(name);
        }
    }
}
