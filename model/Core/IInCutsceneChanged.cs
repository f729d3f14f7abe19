namespace Orvex.ZGame;

/// <summary>A part of a model that behaves differently in cutscenes.</summary>
public interface IInCutsceneChanged
{
    void InCutsceneChanged(bool inCutscene);
}
