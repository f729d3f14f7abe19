namespace Zproto;

public interface ZContainer<T> : ZContainerBase
{
    /// <summary>The data to work on, to be set before each use. Messages held inline are copied in and out.</summary>
    ref T GetDataRef();
}
