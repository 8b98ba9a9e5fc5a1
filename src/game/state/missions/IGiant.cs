namespace Grimsquad.State;

/// <summary>Marks an enemy as a giant, whose kill gives no experience in the campaign.</summary>
public interface IGiant;
