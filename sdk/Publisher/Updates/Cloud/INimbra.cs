namespace Nimbra;

/// <summary>The publisher's cloud.</summary>
public abstract class INimbra
{
    static INimbra? instance;

    public static INimbra Instance => instance ??= new Nimbra();

    public abstract Result Initialize(InitializeInfo? info);
}
