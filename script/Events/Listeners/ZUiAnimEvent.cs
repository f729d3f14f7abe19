using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Made by scripts, which tell each other of their animations.</summary>
public sealed class ZUiAnimEvent : ZVeltEvent<Scenode, string>;
