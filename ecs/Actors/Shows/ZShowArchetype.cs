using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>What all shows of one class have in common.</summary>
public abstract partial class ZShowArchetype : ZPureArchetype;
