using VeltEngine;

namespace Orvex.ZGame;

static class AnimatedBodies
{
    /// <summary>The animation of a model's body, unless it is frozen: what is asked of it then is lost, and asked again when it thaws.</summary>
    public static AnimCompBase? GetMovingBody(this ZModel model) => model.AnimComp is { } body && !Mathf.Approximately(body.Speed, 0) ? body : null;
}
