namespace Zorvik;

public class A6M : Fighter;
