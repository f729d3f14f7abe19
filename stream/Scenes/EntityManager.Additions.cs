/*
 * Opens and closes additive scenes, also while they are still loading. A nonzero loading token
 * means that the scene is on its way and is closed by cancelling; once it is zero, the scene token
 * serves to release it, so callers must pass tokens other than 0. UpdateAdditiveScene publishes a
 * scene's token as its root comes or goes. Closing can happen during the awaits, so both openers
 * check afterwards whether their scene is still wanted.
 */
using DAraz;
using Orvex.Core;
using Orvex.Streaming.Quarn;
using VeltEngine;
using ZResource;

namespace Orvex.Streaming;

// Scenes that stand in the main one for a while: one parkour course, and any number of stories.
partial class EntityManager
{
    const int AdditionPriority = 100;
    const byte ParkourFlag = 1, StoryFlag = 2;

    sealed class Story(string address, uint loadingToken)
    {
        public readonly string Address = address;
        public uint LoadingToken = loadingToken;
        public int SceneToken;
        public short InternalToken;
    }

    /// <summary>
    /// A story is listed from the start of its loading, and taking it off is the sign that it is no
    /// longer wanted.
    /// </summary>
    static readonly List<Story> stories_ = [];
    static uint lastOpenParkourToken_;
    static int parkourSceneToken_ = -1;
    /// <summary>
    /// True from the start of loading, not only once the scene is there.
    /// </summary>
    static bool openParkour_;

    /// <summary>Called as the root of such a scene comes and goes.</summary>
    public static void UpdateAdditiveScene(EEntityLayerType layerType, string sceneName, short token, bool init)
    {
        if (layerType == EEntityLayerType.Parkour)
        {
            GlobalParameters.CurrentParkourToken = init ? token : (short)0;
            GlobalParameters.SubLevelDirty = true;
        }
        if (layerType != EEntityLayerType.Festival)
            return;
        if (stories_.Find(s => s.Address.StartsWith("scenes/", StringComparison.Ordinal) && s.Address.EndsWith(sceneName, StringComparison.Ordinal)) is not { } story)
        {
            // A scene that goes may well be missing here: Close takes its story off the list
            // before releasing it and removes the token itself.
            if (init)
                ZDebug.LogError("[EntityManager] Error streaming binding sceneName:" + sceneName);
            return;
        }
        if (init)
            StreamingQuarnConf.OpenedStorySceneTokens.Add(story.InternalToken = token);
        else
        {
            StreamingQuarnConf.OpenedStorySceneTokens.Remove(token);
            stories_.Remove(story);
        }
        GlobalParameters.SubLevelDirty = true;
    }

    public static async VeltTask OpenStoryScene(uint token, string additionSceneFile)
    {
        if (string.IsNullOrEmpty(additionSceneFile))
        {
            ZDebug.LogError("OpenStoryScene fail with additionSceneFile is empty");
            return;
        }
        if (stories_.Find(s => s.Address == additionSceneFile) is { } open)
        {
            // The second caller waits for the first load instead of starting another. Contains
            // ends the wait if the story is closed meanwhile.
            while (open.LoadingToken != 0 && stories_.Contains(open))
                await VeltTask.Yield();
            return;
        }
        var story = new Story(additionSceneFile, token);
        stories_.Add(story);
        var loaded = -1;
        try
        {
            // When this throws, loaded stays -1 and the story is taken off the list. A cancel is
            // swallowed below; other exceptions go on to the caller.
            loaded = await ZResLoader.Instance.LoadSceneAsync(additionSceneFile, token, LoadSceneMode.Additive, false, AdditionPriority, externalFlag: StoryFlag);
        }
        catch (ZCancelException)
        {
        }
        finally
        {
            (story.LoadingToken, story.SceneToken) = (0, loaded);
            if (loaded < 0)
                stories_.Remove(story);
        }
        // It was closed in the last moment.
        if (loaded >= 0 && !stories_.Contains(story))
            ZResLoader.Instance.ReleaseScene(loaded);
    }

    public static void CloseStoryScene(string address)
    {
        if (stories_.Find(s => s.Address == address) is { } story)
            Close(story);
    }

    public static void CloseAllStoryScene()
    {
        if (ResourceManager.Termination)
            return;
        while (stories_.Count > 0)
            Close(stories_[^1]);
    }

    static void Close(Story story)
    {
        // First, so that an OpenStoryScene whose load still succeeds after the cancel finds the
        // story gone and releases the scene.
        stories_.Remove(story);
        if (story.LoadingToken != 0)
            ZCancelSource.ReleaseToken(story.LoadingToken);
        else
            ZResLoader.Instance.ReleaseScene(story.SceneToken);
        StreamingQuarnConf.OpenedStorySceneTokens.Remove(story.InternalToken);
        GlobalParameters.SubLevelDirty = true;
    }

    public static async VeltTask OpenParkour(uint token, string additionSceneFile)
    {
        // A course that is open or loading keeps its place, even against another address, and the
        // second call does not wait for it.
        if (openParkour_)
            return;
        if (string.IsNullOrEmpty(additionSceneFile))
        {
            ZDebug.LogError("OpenParkour fail with additionSceneFile is empty");
            return;
        }
        (openParkour_, lastOpenParkourToken_) = (true, token);
        var loaded = -1;
        try
        {
            // Say token 5 is closed while loading and 6 is opened: the load of 5 then finds 6 in
            // lastOpenParkourToken_, leaves the state alone and releases its own scene. A cancel
            // is not caught here and reaches the caller.
            loaded = await ZResLoader.Instance.LoadSceneAsync(additionSceneFile, token, LoadSceneMode.Additive, false, AdditionPriority, externalFlag: ParkourFlag);
        }
        finally
        {
            // Another course may have been opened since.
            if (lastOpenParkourToken_ == token)
                (lastOpenParkourToken_, parkourSceneToken_, openParkour_) = (0, loaded, loaded >= 0);
            else if (loaded >= 0)
                ZResLoader.Instance.ReleaseScene(loaded);
        }
    }

    public static void CloseParkour()
    {
        if (!openParkour_)
            return;
        openParkour_ = false;
        if (lastOpenParkourToken_ != 0)
            ZCancelSource.ReleaseToken(lastOpenParkourToken_);
        else
            ZResLoader.Instance.ReleaseScene(parkourSceneToken_);
        (lastOpenParkourToken_, parkourSceneToken_) = (0, -1);
    }
}
