using COM.Corvane.PC;
using Halvor.Plugins.Login;
using Orvex;

namespace Halvor.Plugins;

public sealed class CorvaneAccount(CorvaneUserModel userModel) : Account
{
    public CorvaneUserModel UserModel => userModel;

    public override string OpenID => userModel.userId;
    public override string Token => userModel.accountToken;
    public override bool IsGuest => userModel.accountType == CorvaneAccountType.GuestAccount;

    public override AccountType AccountType => (CorvaneLoginType)userModel.currentLoginType switch
    {
        CorvaneLoginType.GuestAccount => AccountType.CorvaneVisitor,
        CorvaneLoginType.AppleAccount => AccountType.CorvaneApple,
        CorvaneLoginType.GoogleAccount => AccountType.CorvaneGoogle,
        CorvaneLoginType.CRAccount => AccountType.CorvaneCr,
        CorvaneLoginType.SteamAccount => AccountType.CorvaneSteam,
        CorvaneLoginType.EpicAccount => AccountType.CorvaneEpic,
        CorvaneLoginType.CorvaneAccount => AccountType.CorvaneCorvane,
        _ => AccountType.Error,
    };

    public override string? GetExtInfo(string key)
    {
        // Who comes by another service may have no address here.
        if (key == "Name")
            return userModel.email is { Length: > 0 } address ? address : CorvaneLangueUtil.NameOf((CorvaneLoginType)userModel.currentLoginType);
        if (key != "BoundProviders" || userModel.GetBoundTypeList() is not { Count: > 0 } types)
            return null;
        return string.Join('=', types.ConvertAll(type => (int)type).Prepend((int)userModel.accountType));
    }
}
