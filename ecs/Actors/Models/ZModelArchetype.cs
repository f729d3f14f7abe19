using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>What all models of one class have in common.</summary>
public abstract partial class ZModelArchetype : ZPureArchetype;
