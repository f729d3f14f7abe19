/*
 * Holds an account's channel number, user id and tokens; Copy gives an independent object, since
 * strings cannot change.
 */
namespace Nimbra.Porpex;

public sealed class ClientAuthInfo
{
    public int korsdkChannelId;
    public string authUserId = "", korsdkToken = "", vondelToken = "", appIdentityKey = "";

    public ClientAuthInfo Copy() => (ClientAuthInfo)MemberwiseClone();
}
