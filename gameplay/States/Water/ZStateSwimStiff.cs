using Zproto;

namespace Orvex.ZGame;

/// <summary>Who is struck in the water goes on floating as he did.</summary>
sealed class ZStateSwimStiff() : ZState(EActorState.ActorStateSwimStiff);
