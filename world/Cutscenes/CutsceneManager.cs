using DAraz;
using DAraz.Interface;

namespace Orvex.ZGame.Timeline;

/// <summary>Plays cutscenes, and knows what stories hide of the world and which of them the player has seen.</summary>
public sealed partial class CutsceneManager : ZSingleton<CutsceneManager>, ILifecycle, IUpdate, ILateUpdate
{
    public void Init() => Array.Clear(hidingFlags_);

    public void UnInit() { }

    public void Update(float deltaTime) { }

    public void LateUpdate(float deltaTime) { }
}
