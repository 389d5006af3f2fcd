#pragma once

class Registrar;

void registerLoader(Registrar& registrar);
