using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>What all entitys of one class have in common.</summary>
public abstract partial class ZEntityArchetype : ZPureArchetype;
