/*
 * Sets the types one registration is found under, in chainable calls.
 */
namespace VeltEngine.Container;

public interface IRegistration
{
    IRegistration AsSelf();
    IRegistration As(params Type[] t);
    IRegistration AsInterfaces(params Type[] except);
}
