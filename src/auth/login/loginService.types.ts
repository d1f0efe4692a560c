import type { ComponentType, ReactNode } from 'react';

/** Gives its children the `LoginContext`. */
export type LoginService = ComponentType<{ children: ReactNode }>;

/** Loaded when it is needed: a login client is large. */
export type LoadLoginService = () => Promise<LoginService>;
