Console.WriteLine("Grimsquad");
