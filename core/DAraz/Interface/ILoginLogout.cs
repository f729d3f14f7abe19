namespace DAraz.Interface;

/// <summary>What has to know whether an account is signed in.</summary>
public interface ILoginLogout
{
    void OnLogin();

    void OnLogout();
}
