using DAraz;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

// A track says by these when it wants to be bound. Each may be bound more than once before it is let go, and then begins anew.

public interface IBindable
{
    void Bind(ITrackBindHandler handler);
}

/// <summary>Before those that need actors.</summary>
public interface IFirstBindable : IBindable;

/// <summary>After all actors are there.</summary>
public interface ISecondBindable : IBindable;

public interface IAsyncBindable
{
    VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource);

    void UnBind();
}

/// <summary>Again after all actors are there. Tracks of sounds and voices are bound so, too.</summary>
public interface IAsyncSecondBindable : IAsyncBindable;

/// <summary>Changes the picture as skills do.</summary>
public interface ISkillVolumeBindable
{
    void Bind(ITrackBindHandler handler, TimelineDirector director, Volume? volume);
}

public interface IAsyncSkillVolumeBindable
{
    VeltTask AsyncBind(ITrackBindHandler handler, TimelineDirector director, Volume? volume, ZCancelSource cancelSource);

    void UnBind();
}

/// <summary>Changes the picture by settings that belong to the cutscene.</summary>
public interface ICutsceneVolumeBindable
{
    VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource);

    void UnBind();
}
