namespace VeltEngine.Timeline;

/// <summary>Makes playables with a behaviour of their own.</summary>
public static class ScriptPlayable
{
    /// <param name="template">The behaviour is a copy of it, with all fields as they are.</param>
    public static Playable Create<T>(PlayableGraph g, T template, int inputs = 0) where T : PlayableBehaviour, new() => g.Inner!.Create(template.Copy(), inputs);
}
