/*
 * The receiving end of a subscription; DelegateHandler fulfils it for plain delegates and for
 * filter chains.
 */
namespace Tiderun;

public interface IMessageHandler<T>
{
    void Handle(T message);
}
