namespace ZPhysx;

/// <summary>Carries a word for whoever manages it.</summary>
public interface IUserDataHolder
{
    ulong GetUserData();
    void SetUserData(ulong data);
}
