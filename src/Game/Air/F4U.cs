namespace Zorvik;

public class F4U : Fighter;
