namespace Tessan.Providers;

public interface IAsyncLogProcessor : IDisposable
{
    void Post(ITessanEntry entry);
}
