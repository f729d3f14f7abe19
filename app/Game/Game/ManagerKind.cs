namespace Orvex.Core;

/// <summary>Who makes a manager: the container, or its own singleton as a plain object or as a component of the scene.</summary>
public enum ManagerKind { Container, Global, Component }
