using Orvex.Core;
using Orvex.ZGame.DI;
using VeltEngine;
using VeltEngine.Container;

namespace Orvex.ZGame.Pure;

/// <summary>Drives what the game does after all updates of a frame. It comes first, so that changes made there are still announced in that frame.</summary>
[RegisterService(Order = -2)]
public sealed class GameLifeSystem : ZSystemBase, IPostTickable
{
    public void PostTick()
    {
        if (!GameContext.StarterRun)
            Game.Instance.PostUpdate(Time.DeltaTime);
    }
}
