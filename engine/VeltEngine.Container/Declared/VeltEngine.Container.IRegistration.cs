/*
 * Chooses the service types a registration answers to; each call returns an IRegistration, so
 * calls chain.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
using VeltEngine.Container;
namespace VeltEngine.Container;

public interface IRegistration { IRegistration AsSelf(); IRegistration As(params Type[] t); IRegistration AsInterfaces(params Type[] except); }
