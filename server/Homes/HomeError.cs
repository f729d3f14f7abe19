using Zproto;

namespace VexorServer.Homes;

/// <summary>Why something was not done in a home. Clients show the tip of the same number.</summary>
static class HomeError
{
    public const EErrorCode NotAllowed = (EErrorCode)10501, UnknownThing = (EErrorCode)10502, OutsideOfHome = (EErrorCode)10503, TooMany = (EErrorCode)10504, Busy = (EErrorCode)10506;
}
