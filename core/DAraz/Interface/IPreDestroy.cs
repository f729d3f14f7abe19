namespace DAraz.Interface;

/// <summary>What has to act while everything around it still exists.</summary>
public interface IPreDestroy
{
    void PreDestroy();
}
